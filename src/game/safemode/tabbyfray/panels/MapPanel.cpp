#include "game/safemode/tabbyfray/panels/MapPanel.h"

#include "engine/scene/Assets.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Style.h"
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
    const bool areAllOpen = MapManager::Instance().IsLevelUnlocked(1, static_cast<int>(kInOrder.size()));
    for (const char* offer : {"TxtLock", "btnLock"}) ShowControl(offer, !areAllOpen);
    StandAt(MapManager::Instance().Progress());
}
void MapPanel::StandAt(GameConstHelper::Level furthest) {
    constexpr float kBeside = 110;
    const auto x = [this](const std::string& name) {
        return GetControl<engine::Button>(name)->Owner().LocalPosition().x;
    };
    const auto [chapter, level] = furthest;
    engine::Entity* hero = Owner().Find("Hero");
    auto *quay = GetControl<engine::Label>("TxtQuay"), *pier = GetControl<engine::Label>("TxtPier");
    if (!hero || !quay || !pier) return;
    const bool isOnQuay = chapter == 1 && level >= 1 && level <= static_cast<int>(kInOrder.size());
    const float at = x(kInOrder[isOnQuay ? static_cast<std::size_t>(level - 1) : 1]);
    hero->SetLocalPosition({at, hero->LocalPosition().y, 0});
    // The names begin below each other, but where he would stand on the second one.
    const bool isInTheWay = at == x(kInOrder[0]);
    const float left = isInTheWay ? at + kBeside : quay->Box().AnchoredPosition().x;
    pier->Box().SetAnchoredPosition({left, pier->Box().AnchoredPosition().y});
}
void MapPanel::UpdateSingleButton(const std::string& btnName, engine::Button* button) {
    const auto level = button ? MapManager::TryParseLevel(btnName) : std::nullopt;
    if (!level) return;
    button->SetInteractable(MapManager::Instance().IsLevelUnlocked(level->first, level->second));
    if (auto* number = button->Owner().GetBelow<engine::Label>()) {
        number->color = engine::TheStyle().GetColor(button->Interactable() ? "night1" : "soft");
    }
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
