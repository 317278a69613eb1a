#include "game/safemode/tabbyfray/panels/MapPanel.h"

#include "engine/scene/Assets.h"
#include "engine/ui/Image.h"
#include "engine/ui/widgets/Button.h"
#include "game/safemode/tabbyfray/levels/MapManager.h"
#include "game/safemode/tabbyfray/panels/MainPanel.h"
#include "game/safemode/tabbyfray/ui/UIMgr.h"

namespace game::tabbyfray {

// Those that open one after the other; the others can always be played.
static constexpr std::array kInOrder{"Level1_1", "Level1_2", "Level1_3", "Level1_4", "Level1_5"};

void MapPanel::OnEnabled() {
    MapManager& manager = MapManager::Instance();
    Listen(manager, manager.OnLevelStatusChanged, {this, &MapPanel::UpdateAllChapterAndButtons});
    UpdateAllChapterAndButtons();
}
void MapPanel::OnDisabled() { StopListening(); }

void MapPanel::UpdateAllChapterAndButtons() {
    for (const char* name : kInOrder) UpdateSingleButton(name, GetControl<engine::Button>(name));
    // Tabby stands below the furthest one.
    const auto [chapter, level] = MapManager::Instance().Progress();
    const std::string name = "Level" + std::to_string(chapter) + "_" + std::to_string(level);
    engine::Entity* hero = Owner().Find("Hero");
    const auto* button = GetControl<engine::Button>(name);
    if (!hero || !button) return;
    float x = button->Owner().LocalPosition().x + (chapter == 1 ? 0.0f : 150.0f);
    if (const auto* second = GetControl<engine::Button>(kInOrder[1])) {  // left of it is the name of the pier
        x = std::max(x, second->Owner().LocalPosition().x);
    }
    hero->SetLocalPosition({x, hero->LocalPosition().y, 0});
}
void MapPanel::UpdateSingleButton(const std::string& btnName, engine::Button* button) {
    const auto level = button ? MapManager::TryParseLevel(btnName) : std::nullopt;
    if (level) button->SetInteractable(MapManager::Instance().IsLevelUnlocked(level->first, level->second));
}
void MapPanel::UpdateChapter(int process, engine::Image* image) {
    const auto& pictures = GameConstHelper::chapterId2Pic();
    const auto picture = pictures.find(process);
    if (!image || picture == pictures.end() || !MapManager::Instance().IsChapterUnlocked(process)) return;
    image->sprite = engine::TheAssets().Load<engine::Sprite>(picture->second);
}

void MapPanel::UpdatePanelText() {
    SetText("TxtLock", 10100);
    SetText("TxtUnlock", 10101);
    SetText("TxtQuay", 10102);
    SetText("TxtPier", 10103);
}

void MapPanel::ClickBtn(std::string btnName) {
    if (btnName == "close") return HideMe();
    if (btnName == "btnLock") return MapManager::Instance().UnlockAllLevels();
    if (const auto level = btnName.starts_with("Level") ? MapManager::TryParseLevel(btnName) : std::nullopt) {
        MapManager::Instance().UpdateCurLevel(level->first, level->second, true);
    }
    UIMgr::Instance().HidePanel<MainPanel>();
    HideMe();
}
void MapPanel::Gameend() {
    UIMgr::Instance().ShowPanel<MainPanel>(E_UILayer::Middle);
    ShowMe();
}

}  // namespace game::tabbyfray
