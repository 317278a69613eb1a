#include "game/safemode/tabbyfray/levels/MapManager.h"

#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "game/safemode/tabbyfray/core/EventCenter.h"
#include "game/safemode/tabbyfray/core/SaveSystem.h"
#include "game/safemode/tabbyfray/levels/SceneMgr.h"
#include "game/safemode/tabbyfray/panels/LoadingPanel.h"
#include "game/safemode/tabbyfray/sound/MusicMgr.h"
#include "game/safemode/tabbyfray/ui/UIMgr.h"

namespace game::tabbyfray {

static constexpr const char* kFile = "/MapData.json";

const std::map<int, int>& MapManager::MaxSmallLevel() {
    static const std::map<int, int> sizes{{1, 5}};
    return sizes;
}

void MapManager::OnCreated() {
    Load();
    EventCenter::Instance().AddEventListener(E_EventType::E_Level_End, {this, &MapManager::OnLevelEnd});
    EventCenter::Instance().AddEventListener(E_EventType::E_Player_Die, {this, &MapManager::OnPlayerDie});
}

// ---------------------------------------------------------------- progress
void MapManager::Load() { _progress = SaveSystem::LoadData<MapData>(kFile).value_or(MapData()); }
void MapManager::Save() const { SaveSystem::SaveData(kFile, _progress); }

bool MapManager::IsLevelUnlocked(int levelMain, int levelSmall) const {
    return UnlockAllLevel || Level{levelMain, levelSmall} <= Progress();
}
void MapManager::UnlockAllLevels() {
    if (UnlockAllLevel) return;
    const auto [chapter, level] = std::max<Level>(*MaxSmallLevel().rbegin(), Progress());
    _progress = {chapter, level};
    Save();
    UnlockAllLevel = true;
    OnLevelStatusChanged();
}
void MapManager::CompleteLevel(int currentMain, int currentSmall) {
    const auto size = MaxSmallLevel().find(currentMain);
    if (Level{currentMain, currentSmall} != Progress() || size == MaxSmallLevel().end()) return;
    if (currentSmall < size->second) _progress = {currentMain, currentSmall + 1};
    else _progress = {currentMain + 1, 1};
    Save();
    OnLevelStatusChanged();
}
void MapManager::CompleteCurLevel() {
    if (!isLost_) CompleteLevel(curLevel.first, curLevel.second);
}

// ---------------------------------------------------------------- the level that is played
void MapManager::UpdateCurLevel(int levelMain, int levelSmall, bool loadScene) {
    curLevel = {levelMain, levelSmall};
    isLost_ = false;
    if (loadScene) LoadCurScene();
}
std::string MapManager::GetCurLevelName() const {
    const auto& [chapter, level] = curLevel;
    if (chapter == 1 && level < 6) return "SafeMode_Tabbyfray_Level" + std::to_string(level);
    if (chapter == 1 && level == 6) return "1-6-1";
    return "Level" + std::to_string(chapter) + "-" + std::to_string(level);
}
void MapManager::LoadCurScene() {
    MusicMgr::Instance().StopBKMusic(true);
    UIMgr::Instance().ShowPanel<LoadingPanel>(
        E_UILayer::System, [this](LoadingPanel&) { SceneMgr::Instance().LoadSceneAsyn(GetCurLevelName(), {}, 1); });
}
void MapManager::ReplayCurLevel() { SceneMgr::Instance().LoadScene(GetCurLevelName()); }

bool MapManager::GoToNextLevel() {
    const auto size = MaxSmallLevel().find(curLevel.first);
    if (size == MaxSmallLevel().end()) return false;
    if (curLevel.second < size->second) ++curLevel.second;
    else if (curLevel.first == 1) return false;  // the last level of chapter 1 ends the story
    else curLevel = {curLevel.first + 1, 1};
    LoadCurScene();
    return true;
}

std::optional<MapManager::Level> MapManager::TryParseLevel(const std::string& btnName) {
    constexpr std::string_view kLevel = "Level";
    if (!btnName.starts_with(kLevel)) return {};
    const std::vector<std::string> parts = engine::Split(engine::Replace(btnName, kLevel, ""), "_");
    const auto chapter = engine::ParseNumber<int>(parts[0]);
    const auto level = parts.size() > 1 ? engine::ParseNumber<int>(parts[1]) : std::nullopt;
    if (chapter && level) return Level{*chapter, *level};
    engine::LogError("按钮名称格式错误：" + btnName + "（正确格式：LevelX_Y）");
    return {};
}

}  // namespace game::tabbyfray
