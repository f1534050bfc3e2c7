/*
 * Looks templates up by name in one shared map; on a miss it takes the XML from a replaceable
 * source, has TemplateBuilder make the tree and keeps the result. A name without a file is not
 * kept, so the source is asked again next time. The reset step puts map, flags and source back to
 * their defaults.
 */
#include "engine/template/template.h"

#include "engine/base/map.h"
#include "engine/base/reset.h"
#include "engine/bundle/asset_type.h"
#include "engine/bundle/shipped.h"
#include "engine/files/files.h"
#include "engine/template/builder.h"

namespace {
Text shippedTemplate(std::string_view name) {
    const Text file = shippedFile("templates/" + std::string(name) + ".xml");
    return file.isNone() ? nullptr : files::tryReadText(file);
}
Template::Source sourceOfFiles = shippedTemplate;

// Templates in bundles and among the shipped resources.
const AssetLoader<Template> loader({"xml"},
                                   [](AssetFile file) { return Template::parse(file.bytes, file.name + ".xml"); });
Map<Text, Shared<Template>>& known() {
    // Not freed on purpose of order: no destructor runs at exit, when other static objects may be
    // gone.
    static auto& templates = *new Map<Text, Shared<Template>>();
    return templates;
}
const ResetStep reset([] {
    Template::forgetAll();
    Template::isChecked = Template::tellsEmptySlots = false;
    sourceOfFiles = shippedTemplate;
});
}  // namespace

bool Template::isChecked = false;
bool Template::tellsEmptySlots = false;

void Template::source(Source source) { sourceOfFiles = std::move(source); }

void Template::forgetAll() { known().clear(); }

Template::~Template() {
    if (tree_) tree_->destroy();
}

Shared<Template> Template::byName(std::string_view name) {
    // The entry may be null, for a template still being read or one that gave none.
    if (const auto* t = known().find(name)) return *t;
    const Text xml = sourceOfFiles(name);
    if (xml == nullptr) return nullptr;
    // Remembered before it is read, so that a template that contains itself ends with a message.
    known()[name] = nullptr;
    const Shared<Template> loaded = parse(xml, std::string(name) + ".xml");
    known()[name] = loaded;
    return loaded;
}

Shared<Template> Template::parse(const std::string& xml, const std::string& file) {
    return TemplateBuilder(xml, file).build();
}
