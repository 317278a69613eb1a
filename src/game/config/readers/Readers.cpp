#include "game/config/readers/Readers.h"

#include <nlohmann/json.hpp>
#include <pugixml.hpp>

#include "engine/base/json/Json.h"
#include "engine/files/FileWriter.h"
#include "engine/files/Resources.h"
#include "game/kit/logging/LogV2.h"
#include "game/songs/packs/ConfigSongPack.h"

namespace game {
namespace {

// XML does not say what is a list and what a record, so the type leads the way. Values stay texts: the JSON reader
// converts them.
engine::Json ToJson(const pugi::xml_node& node, const engine::Type& type) {
    if (type.kind == engine::TypeKind::List) {
        engine::Json items = engine::Json::array();
        for (const pugi::xml_node& item : node.children()) items.push_back(ToJson(item, type.element()));
        return items;
    }
    if (type.element) return ToJson(node, type.element());  // an optional or a shared one
    if (type.kind != engine::TypeKind::Record) return node.text().get();
    engine::Json record = engine::Json::object();
    for (const engine::Member& member : type.fields) {
        const std::string name(member.key);
        if (const pugi::xml_node child = node.child(name.c_str())) record[name] = ToJson(child, member.type());
        else if (const pugi::xml_attribute attribute = node.attribute(name.c_str())) record[name] = attribute.value();
    }
    return record;
}

}  // namespace

void XMLParser::Read(const engine::Type& type, void* record, std::string_view xmlText) {
    pugi::xml_document document;
    const pugi::xml_parse_result parsed = document.load_buffer(xmlText.data(), xmlText.size());
    if (!parsed) throw std::runtime_error(std::string("no XML: ") + parsed.description());
    const engine::Problems problems =
        engine::FromJson(type, record, ToJson(document.document_element(), type), engine::kReplacingJson);
    if (!problems.empty()) throw std::runtime_error(ToText(problems));
}

std::string XMLParser::ReadFile(const std::string& path) {
    std::optional<std::string> text = engine::TheFileWriter().Read(path);
    if (!text) throw std::runtime_error("there is no file " + path);
    return *std::move(text);
}

void TestCSV::ParseCSV() const {
    ConfigSongPack packs;
    if (!packs.AppendConfigFromData(engine::TheResources().Read(txt).value_or("")))
        return LogV2::LogError("Fail to parse");
    for (const auto& pack : packs.records)
        LogV2::Log(std::to_string(pack->id) + "-------" + pack->backgroundUrlspecial);
}

}  // namespace game
