#pragma once
#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/shared.h"
#include "engine/base/text.h"
#include "engine/scene/object.h"

// An object tree read from a template file, ready to be copied into a scene.
//
//   <window component="UIIncreasePanel" title="titleLabel">
//     <button name="actionButton" text="#ui_ok" onClick="UIIncreasePanel.ClickDoAction"/>
//   </window>
//
// An element is a plain <object> or a piece: another template of that name, whose root takes the attributes.
// `component` adds component classes. Every other attribute sets a field of the object (name, position, angles,
// scale, active, layer, tag) or of the component that has one; where several do, "UILabel.text" names the component.
// "title.color" is the colour of the part `title` inside of a piece; "title.component" adds a component to it.
// An element that is tied to two opposite edges stretches between them, whatever size its piece has.
//
// Fields that link to objects or components take a name, lists of them several with commas, "." is the object itself.
// Left out, they are filled by the object of the field's name, or what stands inside of it. What is inside of another
// component that has such a field belongs to that one.
// Events take "Component.Operation(argument)"; Component is a class or an object's name, the nearest one counts. A
// piece may name the component of the page that it will stand in.
//
// The root of a piece may say expose="title=titleLabel.text" (what the attribute `title` sets inside the piece) and
// content="body" (where children of the element go). With a text its caption is exposed too: `titleKey`, or `key` for
// `text`.
class Template {
public:
    // An object of the tree, by the child's number at each level from the root.
    using Path = std::vector<int>;
    struct Exposed {
        std::string attribute;
        Path object;
        std::string field;
    };
    struct Piece {
        Path object;
        Shared<Template> source;
    };
    // An event that names something of the page around a piece.
    struct OpenEvent {
        Path object;
        size_t component;
        const Field* field;
        std::string text;
    };
    // What a template offers to those that use it as a piece.
    struct Uses {
        std::vector<Exposed> exposed;
        Path content;
        std::vector<Piece> pieces;  // that it is made of, the root's own first
        std::vector<OpenEvent> openEvents;
    };

    // By its path without extension, read once. None when there is no such file; a file with mistakes loads
    // without the broken parts and logs each of them with file and line.
    static Shared<Template> byName(std::string_view name);
    static Shared<Template> parse(const std::string& xml, const std::string& file);

    Template(Object& tree, Uses uses) : uses(std::move(uses)), tree_(tree) {}
    ~Template();
    Template(const Template&) = delete;

    Object& make(Ref<Object> parent = nullptr) const { return tree_->copy(parent); }
    Object& tree() const { return *tree_; }

    const Uses uses;

    // Where files come from: gives the text of a template, or none.
    using Source = std::function<Text(std::string_view name)>;
    static void source(Source source);
    static void forgetAll();
    // Whether names of sprites, captions and the like must exist too. Only while somebody checks templates.
    static bool isChecked;
    // Whether a slot is told too that stays empty while an object inside has nearly its name.
    static bool tellsEmptySlots;

private:
    Ref<Object> tree_;
};
