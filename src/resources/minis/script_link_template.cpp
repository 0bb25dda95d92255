#include "resources/minis/script_link_template.hpp"
#include "core/tq_debug.hpp"
#include "engine/template.hpp"
#include "resources/loading/resource_files.hpp"

COMPONENT(Script_LinkTemplate)

void Script_LinkTemplate::describe(Describe<Script_LinkTemplate> d) {
    d.field("LinkTemplate", &Script_LinkTemplate::LinkTemplate)
        .field("FlagAutoDevelop", &Script_LinkTemplate::FlagAutoDevelop)
        .field("FlagDeleteScript", &Script_LinkTemplate::FlagDeleteScript);
}

Object* Script_LinkTemplate::linked() const {
    for (auto& child : object()->children())
        if (child->name == LinkTemplate) return child.get();
    return nullptr;
}

void Script_LinkTemplate::Develop() {
    if (LinkTemplate.empty() || linked()) return;
    const std::string path = ResourceFiles::builtIn().find(LinkTemplate + ".tpl");
    if (path.empty()) return TQDebug::LogError(LinkTemplate + ": is not among the built-in templates", name());
    if (auto loaded = ResourceKind::load(path).as<engine::Template>()) loaded->make(*object())->name = LinkTemplate;
}

void Script_LinkTemplate::TemplateLinkDestroy() {
    if (auto child = linked()) child->destroy();
}
