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
//     <button name="actionButton" text="#ui_ok" click="UIIncreasePanel.ClickDoAction"/>
//   </window>
//
// An element is a plain <object> or a piece: another template of that name, whose root takes the attributes.
// `component` adds component classes. Every other attribute sets a field of the object (name, position, angles,
// scale, active, layer, tag) or of the first component that has one; "UILabel.text" names the component.
// Fields that link to objects or components take a name; left out, they are filled by the object of the field's name.
// Events take "Component.Operation(argument)"; Component is a class or an object's name, the nearest one counts.
//
// The root of a piece may say expose="title=titleLabel.name" (what the attribute `title` sets, inside the piece) and
// content="body" (where children of the element go).
class Template {
public:
    // An object of the tree, by the child's number at each level from the root.
    using Path = std::vector<int>;
    struct Exposed {
        std::string attribute;
        Path object;
        std::string field;
    };

    // By its path without extension, read once. None when there is no such file; a file with mistakes loads
    // without the broken parts and logs each of them with file and line.
    static Shared<Template> byName(std::string_view name);
    static Shared<Template> parse(const std::string& xml, const std::string& file);

    Template(Object& tree, std::vector<Exposed> exposed, Path content)
        : exposed(std::move(exposed)), content(std::move(content)), tree_(tree) {}
    ~Template();
    Template(const Template&) = delete;

    Object& make(Ref<Object> parent = nullptr) const { return tree_->copy(parent); }
    Object& tree() const { return *tree_; }

    const std::vector<Exposed> exposed;
    const Path content;

    // Where files come from: gives the text of a template, or none.
    using Source = std::function<Text(std::string_view name)>;
    static void source(Source source);
    static void forgetAll();
    // Whether names of sprites, captions and the like must exist too. Only while tests check templates.
    static bool isChecked;

private:
    Ref<Object> tree_;
};
