#include "engine/template/template.h"

#include "engine/base/log.h"
#include "engine/base/map.h"
#include "engine/base/reset.h"
#include "engine/template/builder.h"

namespace {
Template::Source& files() {
    static Template::Source source;
    return source;
}
Map<Text, Shared<Template>>& known() {
    static auto& templates = *new Map<Text, Shared<Template>>();
    return templates;
}
const ResetStep reset(Template::forgetAll);
}  // namespace

void Template::source(Source source) { files() = std::move(source); }

void Template::forgetAll() { known().clear(); }

Template::~Template() {
    if (tree_) tree_->destroy();
}

Shared<Template> Template::byName(std::string_view name) {
    if (const auto* t = known().find(name)) return *t;
    const Text xml = files() ? files()(name) : nullptr;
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
