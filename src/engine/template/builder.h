#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/handlers.h"
#include "engine/template/template.h"

namespace pugi {
class xml_node;
}

// Builds the tree of one template file. Links and events are set last, when every object stands.
class TemplateBuilder {
public:
    TemplateBuilder(const std::string& xml, std::string file) : xml_(xml), file_(std::move(file)) {}
    Shared<Template> build();

private:
    // Where an attribute goes: a field of a component, at a place in the file.
    struct Spot {
        Component* component = nullptr;
        const Field* field = nullptr;
        ptrdiff_t offset = 0;
        char* memory() const { return component->place() + field->offset; }
    };
    struct Pending {
        Spot spot;
        std::string text;
    };
    // What an element made: its object, where its children go, and what its attributes reach inside.
    struct Element {
        Object* object = nullptr;
        Object* content = nullptr;
        std::vector<std::pair<std::string, std::pair<Object*, std::string>>> exposed;
    };

    Element element(const pugi::xml_node& node, Object* parent);
    bool start(const pugi::xml_node& node, Element& made);
    void addComponents(std::string_view names, ptrdiff_t offset, Object& object);
    void set(Object& object, std::string_view name, std::string_view value, ptrdiff_t offset);
    bool setOfObject(Object& object, std::string_view name, std::string_view value, bool& understood);
    void set(const Spot& spot, std::string_view value);
    void checkNames() const;
    void expose(const pugi::xml_node& node, const Element& root);
    bool exposeField(std::string_view attribute, Object& object, std::string_view field);
    Template::Path pathOf(const Object& object) const;

    void link(const Pending& pending);
    void fillSlots();
    void bind(const Pending& pending);

    void mistake(ptrdiff_t offset, const std::string& what) const;

    const std::string& xml_;
    std::string file_;
    Object* root_ = nullptr;
    std::vector<Element> pieces_;  // made of other templates
    std::vector<Pending> links_, events_;
    std::vector<Component*> components_;                      // those that this file adds, and of the pieces it uses
    std::vector<std::pair<const Object*, ptrdiff_t>> named_;  // what got names here, and where
    std::vector<Template::Exposed> exposed_;
    Template::Path content_;
};

// What a name means when it is used at `from`: the nearest such object, first inside, then around.
Object* findNearest(std::string_view name, Object& from);
