#include "game/safemode/tabbyfray/core/GameConstHelper.h"

#include "engine/scene/World.h"
#include "game/safemode/tabbyfray/tables/TextMgr.h"

namespace game::tabbyfray {
namespace {

constexpr std::array kLevelMusic{"waltzing-matilda", "oh-susanna", "hava-nagila",
                                 "korobeiniki",      "habanera",   "toreador"};

std::string NumberedLevel(const char* before, int level) { return before + std::to_string(level); }

std::map<std::string, GameConstHelper::Level> MakeLevels() {
    std::map<std::string, GameConstHelper::Level> levels{{"1-6-1", {1, 6}}, {"1-6-2", {1, 6}}};
    for (int i = 1; i <= 5; ++i) {
        levels[NumberedLevel("SafeMode_Tabbyfray_Level", i)] = levels[NumberedLevel("Level1-", i)] = {1, i};
    }
    for (int i = 1; i <= 3; ++i) levels[NumberedLevel("Level2-", i)] = {2, i};
    return levels;
}

}  // namespace

const std::map<int, std::string>& GameConstHelper::MonsterId2PicPathDic() {
    static const auto paths = [] {
        std::map<int, std::string> made;
        for (int id = 2101; id <= 2108; ++id) {
            made[id] = std::string(BaseMonsterPicPath) + "/Monster_" + std::to_string(id);
        }
        return made;
    }();
    return paths;
}
const std::map<int, std::string>& GameConstHelper::chapterId2Pic() {
    static const std::map<int, std::string> paths{{2, "Images/UI/Map/chapter2"}};
    return paths;
}
const std::map<std::string, std::string>& GameConstHelper::GameLevel2MusicNameDic() {
    static const auto names = [] {
        std::map<std::string, std::string> made;
        for (const auto& [scene, level] : MakeLevels()) {
            if (level.first == 1) made[scene] = kLevelMusic[static_cast<std::size_t>(level.second - 1)];
        }
        return made;
    }();
    return names;
}
const std::string& GameConstHelper::BossMusic() { return GameLevel2MusicNameDic().at("1-6-1"); }

std::string GameConstHelper::CurSceneName() {
    const std::string& name = engine::TheWorld().ActiveScene().name;
    return name.substr(name.rfind('/') + 1);  // scenes lie in folders
}
GameConstHelper::Level GameConstHelper::GetCurScene() {
    static const std::map<std::string, Level> levels = MakeLevels();
    const auto found = levels.find(CurSceneName());
    return found == levels.end() ? Level{0, 0} : found->second;
}

std::string GameConstHelper::LevelEndPicPath() {
    return TextMgr::Instance().IsChinese() ? "Images/Localization/GameObj/LevelEndCHN"
                                           : "Images/Localization/GameObj/LevelEndENG";
}
std::string GameConstHelper::GetWinOrFailPicPath(bool isWin) {
    const std::string path = std::string("Images/Localization/UI/") + (isWin ? "Win" : "Fail");
    switch (TextMgr::Instance().CurLan()) {
        case E_GameLanguage::Chinese: return path + "CHN";
        case E_GameLanguage::English: return path + "ENG";
    }
    return {};
}

}  // namespace game::tabbyfray
