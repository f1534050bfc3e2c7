/*
 * Turns the XML of one template into a tree of objects and a record of what it offers to templates
 * that use it as a piece. Elements are built from the top down: each makes an object or copies a
 * piece, takes its attributes and then builds its children. Attributes that name other objects are
 * only collected on the way, since they may mean elements further down. Once the tree stands,
 * build() works out what is exposed, then links, slots, events and checks, in that order. Mistakes
 * are logged with their line, and building goes on where it can.
 */
#include "engine/template/builder.h"

#include <algorithm>
#include <pugixml.hpp>

#include "engine/base/log.h"
#include "engine/bundle/find_asset.h"
#include "engine/template/mistakes.h"
#include "engine/text/text_tools.h"

namespace {

std::string nearestPiece(std::string_view name) {
    constexpr std::string_view kFolder = "templates/pieces/";
    std::vector<std::string> known;
    for (const std::string& asset : assetNames())
        if (asset.starts_with(kFolder)) known.push_back(asset.substr(kFolder.size()));
    return nearestMatch(name, known);
}

// Lists that a template leaves out are empty, not none.
void makeLists(Component& c) {
    // Lists that already exist are kept, and fields with an accessor are skipped, since their
    // memory cannot be treated as the list itself.
    for (const Field& f : c.type().record().fields())
        if (f.type->kind == Kind::List && !f.access && f.type->isNone(c.place() + f.offset))
            f.type->create(c.place() + f.offset);
}

}  // namespace

// Each number is a child's index, from the root down: {1, 0} is the first child of the second
// child, and an empty path is the root. It fits a copy as long as the children on the way keep
// their places.
Object& objectAt(Object& root, const Template::Path& path) {
    Object* o = &root;
    for (const int i : path) o = &o->child(i);
    return *o;
}

Shared<Template> TemplateBuilder::build() {
    pugi::xml_document document;
    // pugixml parses a copy of its own, so xml_ stays as it was and mistake() can count lines in
    // it.
    const pugi::xml_parse_result result = document.load_buffer(xml_.data(), xml_.size());
    if (!result) {
        mistake(result.offset, result.description());
        return nullptr;
    }
    // Only an unknown root ends the build. An unknown element further down is reported and left
    // out with its children, while its siblings go on.
    if (!element(document.document_element(), nullptr)) return nullptr;
    expose(document.document_element());
    for (const Pending& p : links_) link(p);
    // Comes after the links, so that a field which an attribute has linked is no longer empty and
    // keeps its target.
    fillSlots();
    for (const Pending& p : events_) bind(p);
    if (Template::isChecked) checkNames();
    // uses_ is moved away and the collected lists are not reset, so a builder serves for one
    // build.
    return New<Template>(*root_, std::move(uses_));
}

Object* TemplateBuilder::element(const pugi::xml_node& node, Object* parent) {
    Object* const made = start(node);
    if (!made) return nullptr;
    if (parent)
        made->parent(parent, false);
    else
        root_ = made;
    setAll(node, *made);
    // Children of a piece may land deep inside of it, in the part that it names as its content.
    Object& content = contentOf(*made);
    for (const pugi::xml_node& child : node.children())
        if (child.type() == pugi::node_element) element(child, &content);
    return made;
}

// A plain object, or a copy of the piece that the element names.
Object* TemplateBuilder::start(const pugi::xml_node& node) {
    // <button style="big"> asks for the piece "button.big"; without a style it is just "button".
    const std::string name = node.name(), style = node.attribute("style").value();
    if (name == "object") return &Object::makeLoose("object");
    const std::string piece = name + (style.empty() ? "" : "." + style);
    const Shared<Template> source = Template::byName("pieces/" + piece);
    if (!source) {
        mistake(node.offset_debug(), "no piece is named \"" + piece + "\"" + nearestPiece(piece));
        return nullptr;
    }
    Object& made = source->tree().copyLoose();
    // Holds the pieces that this template names itself; expose() turns them into paths when the
    // tree is whole.
    pieces_.emplace_back(&made, source);
    // Both calls follow paths and indices taken from the finished piece, so they run before
    // attributes or children change the copy.
    remember(made, source);
    takeOpenEvents(made, *source, node.offset_debug());
    // What the piece could not fill by itself may be among the children that it gets here.
    made.eachInChildren<Component>([this](Component& c) { components_.push_back({&c, -1}); });
    return &made;
}

// When a piece's root is itself made of a piece, both entries mean the same object. emplace keeps
// the first, which is the outer one.
void TemplateBuilder::remember(Object& object, const Shared<Template>& source) {
    madeOf_.emplace(&object, source);  // a piece made of another one counts as itself
    for (const Template::Piece& inner : source->uses.pieces) remember(objectAt(object, inner.object), inner.source);
}

void TemplateBuilder::takeOpenEvents(Object& object, const Template& source, ptrdiff_t offset) {
    // The texts get the offset of the element here, so that a mistake points into this template.
    // bind() tries them again with the new surroundings.
    for (const Template::OpenEvent& e : source.uses.openEvents) {
        Component* const component = objectAt(object, e.object).components()[e.component].get();
        events_.push_back({{component, e.field, offset}, e.text});
    }
}

void TemplateBuilder::addComponents(std::string_view names, ptrdiff_t offset, Object& object) {
    for (const Text& name : split(names, " ")) {
        if (name.empty()) continue;
        const ComponentType* type = ComponentType::find(name);
        // A type that cannot be created is treated like an unknown one.
        if (type && type->create) {
            Component& added = object.add(*type);
            components_.push_back({&added, offset});
            makeLists(added);
            continue;
        }
        std::vector<std::string> known;
        for (const ComponentType* t : ComponentType::all()) known.emplace_back(t->name);
        mistake(offset, "no component is named \"" + name + "\"" + nearestMatch(name, known));
    }
}

// --- What a template offers to those that use it as a piece

Object& TemplateBuilder::contentOf(Object& object) const {
    // One step is enough, even for pieces within pieces: expose() has already followed the inner
    // piece's content when it stored the path.
    const auto piece = madeOf_.find(&object);
    return piece == madeOf_.end() ? object : objectAt(object, piece->second->uses.content);
}

// The object has to be root_ or stand below it, since the walk stops at nothing else. The second
// child of the root's first child gives {0, 1}.
Template::Path TemplateBuilder::pathOf(const Object& object) const {
    Template::Path path;
    for (const Object* o = &object; o != root_; o = o->parent()) path.insert(path.begin(), o->indexInParent());
    return path;
}

void TemplateBuilder::expose(const pugi::xml_node& node) {
    const std::string_view content = node.attribute("content").value();
    Object* const named = content.empty() ? root_ : findNearest(content, *root_);
    if (!named) mistake(node.offset_debug(), "content: no object is named \"" + std::string(content) + "\"");
    uses_.content = pathOf(contentOf(named ? *named : *root_));
    for (const Text& entry : split(node.attribute("expose").value(), ","))
        if (!trim(entry).empty()) expose(trim(entry), node.offset_debug());
    // A piece made of another piece offers what that one does.
    if (const auto base = madeOf_.find(root_); base != madeOf_.end()) {
        // Compares with a copy from before the loop. The base may have several entries for one
        // attribute, and against the growing list only the first of them would be taken over.
        const auto own = uses_.exposed;
        for (const Template::Exposed& e : base->second->uses.exposed)
            if (!std::ranges::count(own, e.attribute, &Template::Exposed::attribute)) uses_.exposed.push_back(e);
    }
    // Inner pieces are not listed, because remember() finds them through the source of each piece.
    for (const auto& [object, source] : pieces_) uses_.pieces.push_back({pathOf(*object), source});
}

// "attribute=object.field"; the field may be an attribute of the piece that the object is made of.
void TemplateBuilder::expose(std::string_view entry, ptrdiff_t offset) {
    // In "title=header.text" equals is 5 and dot is 12, so the object's name is the 6 characters
    // from 6 on. Missing signs count as the end of the text, which leaves no object and leads to
    // the mistake below.
    const size_t equals = std::min(entry.find('='), entry.size()),
                 dot = std::min(entry.find('.', equals), entry.size());
    const std::string attribute(trim(entry.substr(0, equals)));
    if (attribute == "name" || attribute == "active")
        return mistake(offset, "expose: \"" + attribute + "\" is the element's own");
    Object* const object =
        dot == entry.size() ? nullptr : findNearest(trim(entry.substr(equals + 1, dot - equals - 1)), *root_);
    const std::vector<Aim> found = object ? aims(*object, trim(entry.substr(dot + 1))) : std::vector<Aim>();
    if (found.empty()) mistake(offset, "expose: \"" + std::string(entry) + "\" is not attribute=object.field");
    for (const Aim& aim : found) {
        uses_.exposed.push_back({attribute, pathOf(*aim.object), aim.field});
        // Whoever offers a text offers its key as well: "title=header.text" also gives "titleKey"
        // if header has a key.
        if (aim.field == "text" && !aims(*aim.object, "key").empty())
            uses_.exposed.push_back({attribute == "text" ? "key" : attribute + "Key", pathOf(*aim.object), "key"});
    }
}

void TemplateBuilder::mistake(ptrdiff_t offset, const std::string& what) const {
    const auto end = xml_.begin() + std::clamp<ptrdiff_t>(offset, 0, ptrdiff_t(xml_.size()));
    const auto line = 1 + std::count(xml_.begin(), end, '\n');
    logError(file_ + ":" + std::to_string(line) + ": " + what);
}
