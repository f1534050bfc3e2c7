// What the attributes of an element mean, and setting it.
#include <algorithm>
#include <array>
#include <pugixml.hpp>

#include "engine/bundle/find_asset.h"
#include "engine/records/field_value.h"
#include "engine/template/builder.h"
#include "engine/template/checked.h"
#include "engine/template/checked_in_page.h"
#include "engine/template/mistakes.h"
#include "engine/text/number.h"
#include "engine/text/text_tools.h"

namespace {

// Words that setAll keeps away from set(): component goes to addComponents, style has been read by
// start, and expose and content wait until the tree stands. They are compared whole, so
// "icon.component" is not one of them.
constexpr std::string_view kOwnWords[] = {"component", "style", "expose", "content"};
// What belongs to the object itself. aims() takes these names for the object before it looks at
// any component, so a component's field called "scale" has to be written as "Component.scale".
// With component in the list, "icon.component" ends at the part icon and adds to it.
constexpr std::string_view kOfObjects[] = {"name",   "position", "angles", "scale",
                                           "active", "layer",    "tag",    "component"};

// Operations are left out of the suggestions, since an attribute cannot set them.
std::string nearestField(std::string_view name, const Object& object) {
    std::vector<std::string> known(std::begin(kOfObjects), std::end(kOfObjects));
    for (const auto& c : object.components())
        for (const Field& f : c->type().record().fields())
            if (f.type->kind != Kind::Operation) known.emplace_back(f.key());
    return nearestMatch(name, known);
}

using Found = std::pair<Component*, const Field*>;

// "Component.field" names the component, "field" means any that has it.
std::vector<Found> findFields(const Object& object, std::string_view name) {
    // "Caption.text" asks the components of type Caption for text; plain "text" asks each
    // component and may find several. A part's name before the dot finds nothing here, which sends
    // aims() on to look for that part.
    const size_t dot = name.find('.');
    std::vector<Found> found;
    for (const auto& c : object.components()) {
        if (dot != name.npos && name.substr(0, dot) != c->type().name) continue;
        const Field* f = c->type().record().find(dot == name.npos ? name : name.substr(dot + 1));
        if (f && f->type->kind != Kind::Operation) found.emplace_back(c.get(), f);
    }
    return found;
}

// Coordinates that the text leaves out keep what `to` held: "3,4" changes x and y alone. After a
// failure some may already be overwritten, so use the result only when this returns true.
bool readVector(std::string_view text, Vec3& to) {
    const List<Text> parts = split(text, ",");
    float* const places[] = {&to.x, &to.y, &to.z};
    if (parts.size() > 3) return false;
    for (size_t i = 0; i < parts.size(); i++)
        if (!parseNumber(parts[i], *places[i])) return false;
    return true;
}

// False when the object has nothing of that name to set.
bool setOfObject(Object& object, std::string_view name, std::string_view value, bool& understood) {
    Vec3 v;
    if (name == "name") {
        object.name(std::string(value));
    } else if (name == "position") {
        // Starts from the present position, so "10,20" leaves z as it is.
        v = object.position();
        if ((understood = readVector(value, v))) object.position(v);
    } else if (name == "angles") {
        if ((understood = readVector(value, v))) object.angles(v);
    } else if (name == "scale") {
        // One number scales all three axes: "2" gives 2,2,2. With a comma the axes are separate
        // and a z of zero becomes 1: "2,3,0" gives 2,3,1.
        understood = readVector(value, v);
        if (understood)
            object.scale(value.find(',') == value.npos ? Vec3(v.x, v.x, v.x) : Vec3(v.x, v.y, v.z ? v.z : 1));
    } else if (name == "active") {
        bool on = true;
        if ((understood = parseBool(value, on))) object.active(on);
    } else if (name == "layer") {
        int layer = 0;
        if ((understood = parseNumber(value, layer))) object.layer(layer);
    } else if (name == "tag") {
        object.tag(std::string(value));
    } else {
        return false;
    }
    return true;
}

}  // namespace

// Runs before the element's children are built, so dotted names can reach parts that came with a
// piece, but no child elements. Where the object has a width field, left="0" right="0" without a
// width sets it to -1.
void TemplateBuilder::setAll(const pugi::xml_node& node, Object& object) {
    const ptrdiff_t offset = node.offset_debug();
    const auto has = [&](const char* name) { return !node.attribute(name).empty(); };
    object.name(node.attribute("name").as_string(object.name().c_str()));  // for the messages
    named_.emplace_back(&object, offset);
    // Components of parts come first, since other attributes may mean their fields.
    for (const bool components : {true, false})
        for (const pugi::xml_attribute& a : node.attributes()) {
            // The first round takes "component" and "part.component", the second the rest. So
            // icon.text="Hi" works even when it is written before icon.component="Caption".
            const std::string_view name = a.name();
            if (name == "component" && components) addComponents(a.value(), offset, object);
            if (name == "name" || std::ranges::count(kOwnWords, name)) continue;
            if (name.ends_with(".component") == components) set(object, name, a.value(), offset);
        }
    // Between two edges it stretches, whatever size its piece has.
    for (const auto& [low, high, size] : {std::array{"left", "right", "width"}, std::array{"bottom", "top", "height"}})
        if ((has("inset") || (has(low) && has(high))) && !has(size) && !findFields(object, size).empty())
            setOwn(object, size, "-1", offset);
    // With label.name="title" the other attributes of this element still reach the part as label,
    // while links, which build() resolves later, find it as title. The list is emptied so that the
    // next element starts with none.
    for (auto& [part, name] : renamed_) part->name(std::move(name));
    renamed_.clear();
}

void TemplateBuilder::set(Object& object, std::string_view name, std::string_view value, ptrdiff_t offset) {
    // A piece may expose one attribute for several fields; each of them gets the value. The names
    // in the aims are already resolved and therefore go straight to setOwn.
    const std::vector<Aim> found = aims(object, name);
    for (const Aim& aim : found) {
        setOwn(*aim.object, aim.field, value, offset);
        // Parts that were set from here are checked by checkNames too, at this element's place.
        // setAll has entered the element itself first, so there is a last entry to compare with.
        if (named_.back().first != aim.object) named_.emplace_back(aim.object, offset);
    }
    if (found.empty())
        mistake(offset,
                "\"" + object.name() + "\" has no field \"" + std::string(name) + "\"" + nearestField(name, object));
}

// What the object's piece offers by that name, or else a field of the object, or else of the part that is named first.
std::vector<TemplateBuilder::Aim> TemplateBuilder::aims(Object& object, std::string_view name) const {
    // An attribute that the piece exposes hides a field of the same name on its root. Exposed
    // paths start at the piece's root, which is this object.
    std::vector<Aim> found;
    if (const auto piece = madeOf_.find(&object); piece != madeOf_.end())
        for (const Template::Exposed& e : piece->second->uses.exposed)
            if (e.attribute == name) found.push_back({&objectAt(object, e.object), e.field});
    if (!found.empty()) return found;
    if (std::ranges::count(kOfObjects, name) || !findFields(object, name).empty())
        return {{&object, std::string(name)}};
    // Goes down one part per dot: "header.title.text" finds header, then asks it for "title.text".
    // Each part is asked for its own exposed attributes first, since madeOf_ also knows the pieces
    // inside of pieces.
    const size_t dot = name.find('.');
    Object* const part = dot == name.npos ? nullptr : findBelow(name.substr(0, dot), object);
    return part ? aims(*part, name.substr(dot + 1)) : found;
}

void TemplateBuilder::setOwn(Object& object, std::string_view name, std::string_view value, ptrdiff_t offset) {
    if (name == "component") return addComponents(value, offset, object);
    if (name == "name") return void(renamed_.emplace_back(&object, value));
    // setOfObject writes this only where a value has to be parsed; a tag, for example, leaves it
    // true.
    bool understood = true;
    if (setOfObject(object, name, value, understood)) {
        if (!understood) mistake(offset, std::string(name) + " cannot be \"" + std::string(value) + "\"");
        return;
    }
    // Callers come with names that were found before, so there is a first entry. When several
    // components have the field, the mistake is told and the first one still gets the value.
    const std::vector<Found> found = findFields(object, name);
    if (found.size() > 1)
        mistake(offset, std::string(found[0].first->type().name) + " and " + found[1].first->type().name +
                            " both have a field \"" + std::string(name) + "\"; name the component too");
    set({found[0].first, found[0].second, offset}, value);
}

void TemplateBuilder::set(const Spot& t, std::string_view value) {
    const Type& type = *t.field->type;
    if (type.kind == Kind::Event) {
        // The last text for an event wins. This is how a page's attribute replaces an open event
        // that came along with the piece.
        std::erase_if(events_, [&](const Pending& p) { return p.spot.memory() == t.memory(); });
        events_.push_back({t, std::string(value)});
        return;
    }
    if (type.kind == Kind::Link || (type.kind == Kind::List && type.item->kind == Kind::Link)) {
        links_.push_back({t, std::string(value)});
        return;
    }
    bool understood = false;
    if (t.field->access) {
        // Such a field cannot be parsed in place; its accessor hands out a temporary instead. The
        // callback captures nothing, so text and result travel through the context pointer. If it
        // gets no temporary, the value counts as not understood.
        std::pair<std::string_view, bool*> context{value, &understood};
        t.field->access->set(t.memory(), &context, [](void* c, const Type& type, void* temporary) {
            auto& [value, understood] = *static_cast<std::pair<std::string_view, bool*>*>(c);
            return *understood = temporary && readText(type, temporary, value);
        });
    } else {
        understood = readText(type, t.memory(), value);
    }
    if (understood) return;
    mistake(t.offset, std::string(t.field->key()) + " cannot be \"" + std::string(value) + "\"" +
                          (type.kind == Kind::Parsed ? nearestMatch(value, assetNames()) : ""));
}

void TemplateBuilder::checkNames() const {
    // Covers the elements and also the parts inside of pieces that got a value here.
    for (const auto& [object, offset] : named_)
        for (const auto& c : object->components())
            if (const auto* const checked = dynamic_cast<const Checked*>(c.get()))
                if (const std::string what = checked->mistake(); !what.empty()) mistake(offset, what);
    for (const auto& [component, offset] : isPiece() ? std::vector<Added>() : components_)
        if (const auto* const checked = dynamic_cast<const CheckedInPage*>(component))
            if (const std::string what = checked->mistakeInPage(); !what.empty()) mistake(offset, what);
}
