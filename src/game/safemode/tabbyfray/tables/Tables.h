#pragma once
#include <map>

#include "engine/base/json/Json.h"

namespace game::tabbyfray {

// The cat game's tables: each is a file of GenJson/, a list of records. Whoever reads a record that makes no sense gets
// an error, and none of the tables.
namespace cfg {

struct SerializationException : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// A text in both languages.
struct TextConf {
    static constexpr std::int32_t kTypeId = 87858610;
    std::int32_t Id = 0;
    std::string Text, Eng;  // Chinese, English
    static TextConf DeserializeTextConf(const engine::Json& json);
    std::string ToString() const;
};

// One thing that comes at the hero of a chapter-2 run.
struct LevelData {
    static constexpr std::int32_t kTypeId = 1223715702;
    float Time = 0;  // place in the music at which it reaches the hero
    std::int32_t PicId = 0;
    static LevelData DeserializeLevelData(const engine::Json& json);
    std::string ToString() const;
};
struct Level2Conf {
    static constexpr std::int32_t kTypeId = -737040310;
    std::int32_t LevelId = 0;
    std::vector<LevelData> LevelDatas;
    static Level2Conf DeserializeLevel2Conf(const engine::Json& json);
    std::string ToString() const;
};

struct vector2 {
    float X = 0, Y = 0;
    static vector2 Deserializevector2(const engine::Json& json);
    std::string ToString() const;
};
struct vector3 {
    float X = 0, Y = 0, Z = 0;
    static vector3 Deserializevector3(const engine::Json& json);
    std::string ToString() const;
};

// Records in the order of their file, and by key.
template <class T>
class Table {
public:
    const std::vector<std::shared_ptr<const T>>& DataList() const { return dataList; }
    const std::map<std::int32_t, std::shared_ptr<const T>>& DataMap() const { return dataMap; }
    const T& Get(std::int32_t key) const { return *dataMap.at(key); }
    const T* GetOrDefault(std::int32_t key) const {
        const auto found = dataMap.find(key);
        return found == dataMap.end() ? nullptr : found->second.get();
    }

protected:
    void Add(std::int32_t key, T record) {
        const auto kept = std::make_shared<const T>(std::move(record));
        if (!dataMap.emplace(key, kept).second)
            throw SerializationException("two records have the key " + std::to_string(key));
        dataList.push_back(kept);
    }

private:
    std::vector<std::shared_ptr<const T>> dataList;
    std::map<std::int32_t, std::shared_ptr<const T>> dataMap;
};
class TbTextConf : public Table<TextConf> {
public:
    explicit TbTextConf(const engine::Json& json);
};
class TbLevel2Conf : public Table<Level2Conf> {
public:
    explicit TbLevel2Conf(const engine::Json& json);
};

class Tables {
public:
    explicit Tables(const std::function<engine::Json(const std::string& file)>& loader);
    const cfg::TbTextConf TbTextConf;
    const cfg::TbLevel2Conf TbLevel2Conf;
};

}  // namespace cfg
}  // namespace game::tabbyfray
