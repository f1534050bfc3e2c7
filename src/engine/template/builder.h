#pragma once
#include <string>
#include <string_view>
#include <unordered_map>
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
    struct Added {
        Component* component;
        ptrdiff_t offset;  // in this file; -1: it came with a piece
    };
    // What an attribute means: a field of an object, perhaps deep inside of a piece.
    struct Aim {
        Object* object;
        std::string field;
    };

    // Elements and the pieces that they name
    Object* element(const pugi::xml_node& node, Object* parent);
    Object* start(const pugi::xml_node& node);
    void remember(Object& object, const Shared<Template>& source);
    void takeOpenEvents(Object& object, const Template& source, ptrdiff_t offset);
    void addComponents(std::string_view names, ptrdiff_t offset, Object& object);
    Object& contentOf(Object& object) const;
    void expose(const pugi::xml_node& node);
    void expose(std::string_view entry, ptrdiff_t offset);
    Template::Path pathOf(const Object& object) const;

    // Attributes (attributes.cpp)
    void setAll(const pugi::xml_node& node, Object& object);
    void set(Object& object, std::string_view name, std::string_view value, ptrdiff_t offset);
    std::vector<Aim> aims(Object& object, std::string_view name) const;
    void setOwn(Object& object, std::string_view name, std::string_view value, ptrdiff_t offset);
    void set(const Spot& spot, std::string_view value);
    void checkNames() const;

    // Links and events (links.cpp)
    void link(const Pending& pending);
    void fillSlots();
    Object* ownPart(std::string_view name, const Object& object) const;
    void tellEmpty(const Added& added) const;
    void bind(const Pending& pending);
    void leaveOpen(const Pending& pending);

    bool isPiece() const { return file_.find("pieces/") != file_.npos; }
    void mistake(ptrdiff_t offset, const std::string& what) const;

    const std::string& xml_;
    std::string file_;
    Object* root_ = nullptr;
    std::vector<std::pair<const Object*, Shared<Template>>> pieces_;
    std::unordered_map<const Object*, Shared<Template>> madeOf_;  // the same with the pieces inside of them
    std::vector<Pending> links_, events_;
    std::vector<Added> components_;
    std::vector<std::pair<const Object*, ptrdiff_t>> named_;  // what got names here, and where
    std::vector<std::pair<Object*, std::string>> renamed_;    // parts keep their names until all attributes found them
    std::unordered_multimap<std::string_view, Object*> byName_;  // while slots are filled
    Template::Uses uses_;
};

Object& objectAt(Object& root, const Template::Path& path);
// What a name means when it is used at `from`: the nearest such object, first inside, then around.
Object* findNearest(std::string_view name, Object& from);
// The nearest one below `from`.
Object* findBelow(std::string_view name, const Object& from);
