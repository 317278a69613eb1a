#include "game/safemode/tabbyfray/tables/Tables.h"

#include <nlohmann/json.hpp>

#include "engine/base/text/Format.h"

namespace game::tabbyfray::cfg {
namespace {

using engine::FormatNumber;

const engine::Json& Need(const engine::Json& json, const char* key, bool (engine::Json::*is)() const noexcept) {
    const auto found = json.is_object() ? json.find(key) : json.end();
    if (!json.is_object() || found == json.end() || !((*found).*is)()) {
        throw SerializationException(std::string("no proper \"") + key + "\" in " + json.dump().substr(0, 80));
    }
    return *found;
}
template <class T>
T NumberOf(const engine::Json& json, const char* key) {
    return Need(json, key, &engine::Json::is_number).get<T>();
}
std::string TextOf(const engine::Json& json, const char* key) {
    return Need(json, key, &engine::Json::is_string).get<std::string>();
}

}  // namespace

TextConf TextConf::DeserializeTextConf(const engine::Json& json) {
    return {NumberOf<std::int32_t>(json, "id"), TextOf(json, "text"), TextOf(json, "eng")};
}
std::string TextConf::ToString() const { return "{ id:" + std::to_string(Id) + ",text:" + Text + ",eng:" + Eng + ",}"; }

LevelData LevelData::DeserializeLevelData(const engine::Json& json) {
    return {NumberOf<float>(json, "time"), NumberOf<std::int32_t>(json, "picId")};
}
std::string LevelData::ToString() const {
    return "{ time:" + FormatNumber(Time) + ",picId:" + std::to_string(PicId) + ",}";
}
Level2Conf Level2Conf::DeserializeLevel2Conf(const engine::Json& json) {
    Level2Conf conf{NumberOf<std::int32_t>(json, "levelId"), {}};
    for (const engine::Json& row : Need(json, "levelDatas", &engine::Json::is_array)) {
        conf.LevelDatas.push_back(LevelData::DeserializeLevelData(row));
    }
    return conf;
}
std::string Level2Conf::ToString() const {
    std::string rows;
    for (const LevelData& row : LevelDatas) rows += row.ToString();
    return "{ levelId:" + std::to_string(LevelId) + ",levelDatas:" + rows + ",}";
}

vector2 vector2::Deserializevector2(const engine::Json& json) {
    return {NumberOf<float>(json, "x"), NumberOf<float>(json, "y")};
}
std::string vector2::ToString() const { return "{ x:" + FormatNumber(X) + ",y:" + FormatNumber(Y) + ",}"; }
vector3 vector3::Deserializevector3(const engine::Json& json) {
    return {NumberOf<float>(json, "x"), NumberOf<float>(json, "y"), NumberOf<float>(json, "z")};
}
std::string vector3::ToString() const {
    return "{ x:" + FormatNumber(X) + ",y:" + FormatNumber(Y) + ",z:" + FormatNumber(Z) + ",}";
}

TbTextConf::TbTextConf(const engine::Json& json) {
    for (const engine::Json& element : json) {
        TextConf record = TextConf::DeserializeTextConf(element);
        const std::int32_t key = record.Id;
        Add(key, std::move(record));
    }
}
TbLevel2Conf::TbLevel2Conf(const engine::Json& json) {
    for (const engine::Json& element : json) {
        Level2Conf record = Level2Conf::DeserializeLevel2Conf(element);
        const std::int32_t key = record.LevelId;
        Add(key, std::move(record));
    }
}

Tables::Tables(const std::function<engine::Json(const std::string& file)>& loader)
    : TbTextConf(loader("text_tbtextconf")), TbLevel2Conf(loader("gameconf_tblevel2conf")) {}

}  // namespace game::tabbyfray::cfg
