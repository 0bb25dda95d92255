#include "core/util/tq_xml_parser.hpp"
#include "core/tq_debug.hpp"
#include "engine/world.hpp"
#include <pugixml.hpp>

/// `nowhere`: where references to objects are looked for. A file has none to give.
static bool fill(pugi::xml_node from, void* to, const engine::Type& type, Object& nowhere) {
    if (type.item) {
        for (auto item : from.children())
            if (!fill(item, type.append(to), *type.item, nowhere)) return false;
        return true;
    }
    if (!type.record) return type.read(to, from.text().get(), nowhere);
    for (auto& field : type.record->fields) {
        if (auto attribute = from.attribute(field.name);
            attribute && !field.type->read(field.in(to), attribute.value(), nowhere))
            return false;
        if (auto element = from.child(field.name); element && !fill(element, field.in(to), *field.type, nowhere))
            return false;
    }
    return true;
}

bool TQXMLParser::read(const std::string& path, void* to, const engine::Type& type) {
    pugi::xml_document document;
    engine::World empty;
    if (document.load_file(path.c_str()) && fill(document.document_element(), to, type, empty.root())) return true;
    TQDebug::LogError("パースに失敗しました : " + path);
    return false;
}
