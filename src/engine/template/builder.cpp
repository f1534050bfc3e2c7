#include "engine/template/builder.h"

#include <algorithm>
#include <pugixml.hpp>

#include "engine/base/log.h"
#include "engine/bundle/find_asset.h"
#include "engine/records/field_value.h"
#include "engine/template/checked.h"
#include "engine/template/mistakes.h"
#include "engine/text/number.h"
#include "engine/text/text_tools.h"

namespace {

constexpr std::string_view kOwnWords[] = {"component", "style", "expose", "content"};

Object& objectAt(Object& root, const Template::Path& path) {
    Object* o = &root;
    for (const int i : path) o = &o->child(i);
    return *o;
}

std::string nearestField(std::string_view name, const Object& object) {
    std::vector<std::string> known{"name", "position", "angles", "scale", "active", "layer", "tag"};
    for (const auto& c : object.components())
        for (const Field& f : c->type().record().fields())
            if (f.type->kind != Kind::Operation) known.emplace_back(f.key());
    return nearestMatch(name, known);
}

std::string nearestPiece(std::string_view name) {
    constexpr std::string_view kFolder = "templates/pieces/";
    std::vector<std::string> known;
    for (const std::string& asset : assetNames())
        if (asset.starts_with(kFolder)) known.push_back(asset.substr(kFolder.size()));
    return nearestMatch(name, known);
}

// "Component.field" names the component, "field" means the first one that has it.
std::pair<Component*, const Field*> findField(const Object& object, std::string_view name) {
    const size_t dot = name.find('.');
    for (const auto& c : object.components()) {
        if (dot != name.npos && name.substr(0, dot) != c->type().name) continue;
        const Field* f = c->type().record().find(dot == name.npos ? name : name.substr(dot + 1));
        if (f && f->type->kind != Kind::Operation) return {c.get(), f};
    }
    return {};
}

// Lists that a template leaves out are empty, not none.
void makeLists(Component& c) {
    for (const Field& f : c.type().record().fields())
        if (f.type->kind == Kind::List && !f.access && f.type->isNone(c.place() + f.offset))
            f.type->create(c.place() + f.offset);
}

bool readVector(std::string_view text, Vec3& to) {
    const List<Text> parts = split(text, ",");
    float* const places[] = {&to.x, &to.y, &to.z};
    if (parts.size() > 3) return false;
    for (size_t i = 0; i < parts.size(); i++)
        if (!parseNumber(parts[i], *places[i])) return false;
    return true;
}

}  // namespace

Shared<Template> TemplateBuilder::build() {
    pugi::xml_document document;
    const pugi::xml_parse_result result = document.load_buffer(xml_.data(), xml_.size());
    if (!result) {
        mistake(result.offset, result.description());
        return nullptr;
    }
    const Element made = element(document.document_element(), nullptr);
    if (!made.object) return nullptr;
    expose(document.document_element(), made);
    for (const Pending& p : links_) link(p);
    fillSlots();
    for (const Pending& p : events_) bind(p);
    if (Template::isChecked) checkNames();
    return New<Template>(*made.object, std::move(exposed_), std::move(content_));
}

TemplateBuilder::Element TemplateBuilder::element(const pugi::xml_node& node, Object* parent) {
    Element made;
    if (!start(node, made)) return {};
    if (parent)
        made.object->parent(parent, false);
    else
        root_ = made.object;
    addComponents(node.attribute("component").value(), node.offset_debug(), *made.object);
    named_.emplace_back(made.object, node.offset_debug());
    for (const pugi::xml_attribute& a : node.attributes()) {
        if (std::ranges::count(kOwnWords, std::string_view(a.name()))) continue;
        bool isExposed = false;
        for (const auto& [attribute, inside] : made.exposed) {
            if (attribute != a.name()) continue;
            set(*inside.first, inside.second, a.value(), node.offset_debug());
            if (named_.back().first != inside.first) named_.emplace_back(inside.first, node.offset_debug());
            isExposed = true;
        }
        if (!isExposed) set(*made.object, a.name(), a.value(), node.offset_debug());
    }
    for (const pugi::xml_node& child : node.children())
        if (child.type() == pugi::node_element) element(child, made.content);
    return made;
}

// A plain object, or a copy of the piece that the element names.
bool TemplateBuilder::start(const pugi::xml_node& node, Element& made) {
    const std::string name = node.name(), style = node.attribute("style").value();
    if (name == "object") {
        made.object = made.content = &Object::makeLoose("object");
        return true;
    }
    const std::string piece = name + (style.empty() ? "" : "." + style);
    const Shared<Template> source = Template::byName("pieces/" + piece);
    if (!source) {
        mistake(node.offset_debug(), "no piece is named \"" + piece + "\"" + nearestPiece(piece));
        return false;
    }
    made.object = &source->tree().copyLoose();
    made.content = &objectAt(*made.object, source->content);
    // What the piece left empty may stand inside its element.
    for (const auto& c : made.object->components()) components_.push_back(c.get());
    for (const Template::Exposed& e : source->exposed)
        made.exposed.push_back({e.attribute, {&objectAt(*made.object, e.object), e.field}});
    pieces_.push_back(made);
    // What the piece could not fill by itself may be among the children that it gets here.
    made.object->eachInChildren<Component>([this](Component& c) { components_.push_back(&c); });
    return true;
}

void TemplateBuilder::addComponents(std::string_view names, ptrdiff_t offset, Object& object) {
    for (const Text& name : split(names, " ")) {
        if (name.empty()) continue;
        const ComponentType* type = ComponentType::find(name);
        if (type && type->create) {
            components_.push_back(&object.add(*type));
            makeLists(*components_.back());
            continue;
        }
        std::vector<std::string> known;
        for (const ComponentType* t : ComponentType::all()) known.emplace_back(t->name);
        mistake(offset, "no component is named \"" + name + "\"" + nearestMatch(name, known));
    }
}

// --- Attributes

void TemplateBuilder::set(Object& object, std::string_view name, std::string_view value, ptrdiff_t offset) {
    bool understood = true;
    if (setOfObject(object, name, value, understood)) {
        if (!understood) mistake(offset, std::string(name) + " cannot be \"" + std::string(value) + "\"");
        return;
    }
    const auto [component, field] = findField(object, name);
    if (field) return set({component, field, offset}, value);
    mistake(offset,
            "\"" + object.name() + "\" has no field \"" + std::string(name) + "\"" + nearestField(name, object));
}

bool TemplateBuilder::setOfObject(Object& object, std::string_view name, std::string_view value, bool& understood) {
    Vec3 v;
    if (name == "name") {
        object.name(std::string(value));
    } else if (name == "position") {
        v = object.position();
        if ((understood = readVector(value, v))) object.position(v);
    } else if (name == "angles") {
        if ((understood = readVector(value, v))) object.angles(v);
    } else if (name == "scale") {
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

void TemplateBuilder::set(const Spot& t, std::string_view value) {
    const Type& type = *t.field->type;
    if (type.kind == Kind::Event) {
        events_.push_back({t, std::string(value)});
        return;
    }
    if (type.kind == Kind::Link || (type.kind == Kind::List && type.item->kind == Kind::Link)) {
        links_.push_back({t, std::string(value)});
        return;
    }
    bool understood = false;
    if (t.field->access) {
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
    for (const auto& [object, offset] : named_)
        for (const auto& c : object->components())
            if (const auto* const checked = dynamic_cast<const Checked*>(c.get()))
                if (const std::string what = checked->mistake(); !what.empty()) mistake(offset, what);
}

// --- What a piece offers to those who use it

Template::Path TemplateBuilder::pathOf(const Object& object) const {
    Template::Path path;
    for (const Object* o = &object; o != root_; o = o->parent()) path.insert(path.begin(), o->indexInParent());
    return path;
}

void TemplateBuilder::expose(const pugi::xml_node& node, const Element& root) {
    // A piece made of another piece offers what that one does.
    for (const auto& [attribute, inside] : root.exposed)
        exposed_.push_back({attribute, pathOf(*inside.first), inside.second});
    content_ = pathOf(*root.content);
    if (const std::string_view content = node.attribute("content").value(); !content.empty()) {
        if (const Object* o = findNearest(content, *root_)) {
            for (const Element& piece : pieces_)
                if (piece.object == o) o = piece.content;
            content_ = pathOf(*o);
        } else
            mistake(node.offset_debug(), "content: no object is named \"" + std::string(content) + "\"");
    }
    for (const Text& entry : split(node.attribute("expose").value(), ",")) {
        if (trim(entry).empty()) continue;
        const std::string_view text = trim(entry);
        const size_t equals = text.find('='), dot = text.find('.', equals);
        Object* const o = dot == text.npos ? nullptr : findNearest(text.substr(equals + 1, dot - equals - 1), *root_);
        if (!o || !exposeField(text.substr(0, equals), *o, text.substr(dot + 1)))
            mistake(node.offset_debug(), "expose: \"" + std::string(text) + "\" is not attribute=object.field");
    }
}

// The field of an object inside, or what a piece inside offers under that name.
bool TemplateBuilder::exposeField(std::string_view attribute, Object& object, std::string_view field) {
    const size_t before = exposed_.size();
    for (const Element& piece : pieces_)
        for (const auto& [offered, inside] : piece.exposed)
            if (piece.object == &object && offered == field)
                exposed_.push_back({std::string(attribute), pathOf(*inside.first), inside.second});
    const bool isOwn = field == "name" || field == "active" || field == "position" || findField(object, field).second;
    if (exposed_.size() == before && isOwn)
        exposed_.push_back({std::string(attribute), pathOf(object), std::string(field)});
    return exposed_.size() > before;
}

void TemplateBuilder::mistake(ptrdiff_t offset, const std::string& what) const {
    const auto end = xml_.begin() + std::clamp<ptrdiff_t>(offset, 0, ptrdiff_t(xml_.size()));
    const auto line = 1 + std::count(xml_.begin(), end, '\n');
    logError(file_ + ":" + std::to_string(line) + ": " + what);
}
