// The carousel, the start of a map and the ways between the views. MapPanel.cpp has the panel of the chosen map.
#include "game/safemode/sablestep/menu/MainMenuController.h"

#include "engine/files/Preferences.h"
#include "engine/host/App.h"
#include "engine/motion/animators/Animator.h"
#include "engine/sound/AudioSource.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Button.h"
#include "game/safemode/sablestep/TwoLines.h"
#include "game/safemode/sablestep/Utils.h"
#include "game/safemode/sablestep/menu/MenuSettings.h"
#include "game/songs/SongTitle.h"

namespace game::sablestep {

void MainMenuController::PlaySound(const engine::Ref<engine::Clip>& clip) { sfxSource->PlayOneShot(clip); }

void MainMenuController::OnFirstFrame() {
    songSelection->Owner().SetActive(false);
    songList->alpha = 1;
    for (const engine::Ref<MapController>& map : playableMaps) map->InitializeMapsPrefs();
    engine::Preferences& kept = engine::ThePreferences();
    if (!kept.Has("menu-position")) kept.SetInt("menu-position", 0);
    settings->Begin();
    settings->moved += {this, &MainMenuController::PlayMove};
    settings->confirmed += {this, &MainMenuController::PlayConfirm};
    settings->Owner().SetActive(false);
    songPosition = std::clamp(kept.Int("menu-position"), 0, static_cast<int>(playableMaps.size()) - 1);
    BuildCarousel();
    selectedMap = playableMaps[static_cast<std::size_t>(songPosition)];
    auto& box = engine::RectBox::Need(songList->Owner());
    box.SetAnchoredPosition(box.AnchoredPosition() - engine::Vec2(MoveAmmount * static_cast<float>(songPosition), 0));
    ShowArt(static_cast<std::size_t>(songPosition), true);
    BindButtons();
    ListenToKeys();
    ShowBrowsing(true);
    kept.Save();
}

void MainMenuController::BuildCarousel() {
    for (std::size_t i = 0; i < playableMaps.size(); ++i) {
        const MapController& map = *playableMaps[i];
        engine::Entity& visual = engine::Copy(*map.mapArt, &songList->Owner());
        engine::RectBox::Need(visual).SetAnchoredPosition({MoveAmmount * static_cast<float>(i), 0});
        engine::Entity& name = *visual.Find("Name");
        name.Get<engine::Label>()->text = Said(map.title);
        name.Find("Song")->Get<engine::Label>()->text = TitleNamed(map.song);
        mapsVisuals.emplace_back(visual);
        ShowArt(i, false);

        engine::Entity& transition = engine::Copy(*map.mapTransition, SongTransitionList.Get());
        transition.SetActive(false);
        mapsTransitions.emplace_back(*transition.Get<engine::Animator>());

        engine::Entity& select = engine::Copy(*map.mapArt, SongCDList.Get());
        engine::RectBox::Need(select).Put(engine::BoxPlace::Fill);
        engine::RectBox::Need(select).SetInsets(0, 0, 0, 0);
        mapsSelects.emplace_back(select);
    }
}

void MainMenuController::BindButtons() {
    const auto bind = [&](const engine::Ref<engine::Button>& button, void (MainMenuController::*call)()) {
        button->clicked.Clear();
        button->clicked += {this, call};
    };
    bind(LeftSongButton, &MainMenuController::MoveSongLeft);
    bind(RightSongButton, &MainMenuController::MoveSongRight);
    bind(BackButton, &MainMenuController::CancelCallback);
    bind(QuitButton, &MainMenuController::QuitCallback);
}
// CancelCallback has no key here: the back key clicks BackButton.
void MainMenuController::ListenToKeys() {
    keys_.Bind(KeyAction::Up, {this, &MainMenuController::MoveUpCallback});
    keys_.Bind(KeyAction::Down, {this, &MainMenuController::MoveDownCallback});
    keys_.Bind(KeyAction::Left, {this, &MainMenuController::MoveLeftCallback});
    keys_.Bind(KeyAction::Right, {this, &MainMenuController::MoveRightCallback});
    keys_.Bind(KeyAction::Confirm, {this, &MainMenuController::SelectCallback});
    keys_.Bind(KeyAction::Settings, {this, &MainMenuController::SettingsCallback});
    keys_.Bind(KeyAction::Quit, {this, &MainMenuController::QuitCallback});
    keys_.Bind(KeyAction::Reset, {this, &MainMenuController::ResetBindings});
}

void MainMenuController::ShowBrowsing(bool on) const {
    BackButton->Owner().SetActive(!on);
    title->SetActive(on);
    for (const auto& button : {LeftSongButton, RightSongButton, QuitButton, SelectButton}) {
        button->Owner().SetActive(on);
    }
    const auto last = static_cast<int>(playableMaps.size()) - 1;
    LeftSongButton->SetInteractable(songPosition > 0);
    RightSongButton->SetInteractable(songPosition < last);
    for (std::size_t i = 0; i < places.size(); ++i) {
        places[i]->SetActive(!on && static_cast<int>(i) == songPosition);
    }
}

// ---------------------------------------------------------------- the carousel
void MainMenuController::ShowArt(std::size_t map, bool isSelected) const {
    engine::Entity& art = *mapsVisuals[map];
    art.SetLocalScale(engine::Vec3(isSelected ? ScaleSelected : ScaleUnselected));
    art.Get<engine::CanvasGroup>()->alpha = isSelected ? 1 : 0.75f;
    art.Find("Name/Song")->SetActive(isSelected);
    art.Find("Name")->SetActive(std::abs(static_cast<int>(map) - songPosition) <= 1);  // others are off the screen
}

void MainMenuController::MoveSong(int maps) {
    const int next = songPosition + maps;
    if (selected || inTransition || inSettings || next < 0 || next >= static_cast<int>(playableMaps.size())) return;
    songPosition = next;
    selectedMap = playableMaps[static_cast<std::size_t>(next)];
    gliding_.End();
    gliding_ = Start(Glide());
    ShowBrowsing(true);
    PlayMove();
}

// To the place of the chosen map, also from the middle of another glide.
engine::Routine MainMenuController::Glide() {
    for (std::size_t i = 0; i < mapsVisuals.size(); ++i) ShowArt(i, false);
    selectionMoving = true;
    auto& box = engine::RectBox::Need(songList->Owner());
    const engine::Vec2 start = box.AnchoredPosition(), end(-MoveAmmount * static_cast<float>(songPosition), start.y);
    for (float clock = 0; clock <= timeOfTravel;) {
        clock += engine::TheClock().delta;
        box.SetAnchoredPosition(glm::mix(start, end, std::min(clock / timeOfTravel, 1.0f)));
        co_await engine::NextFrame();
    }
    selectionMoving = false;
    ShowArt(static_cast<std::size_t>(songPosition), true);
}

// ---------------------------------------------------------------- into a map
void MainMenuController::PlayButton() {
    if (inTransition) return;
    Focus(0);
    BeginMap();
}
void MainMenuController::BeginMap() {
    starting_.End();
    engine::ThePreferences().SetInt("menu-position", songPosition);
    starting_ = Start(StartSequence());
    PlayConfirm();
}
engine::Routine MainMenuController::StartSequence() {
    engine::Animator& transition = *mapsTransitions[static_cast<std::size_t>(songPosition)];
    transition.Owner().SetActive(true);
    engine::Preferences& kept = engine::ThePreferences();
    kept.SetBool("current-mod-apprentice", modApprentice);
    kept.SetBool("current-mod-phantoms", modPhantom);
    kept.SetBool("current-mod-hardcore", modHardcore);
    kept.Save();
    inTransition = true;
    transition.SetTrigger(Utils::AnimatorNext);
    musicSource->Fade(0, 1.5f);
    co_await engine::Seconds(2);
    selectedMap->StartMap(SelectedDifficulty);
}

// ---------------------------------------------------------------- settings, back, quit
void MainMenuController::SettingsCallback() {
    if (inTransition) return;
    if (inSettings) return CloseSettings();
    songListAlpha = songList->alpha;
    songSelectionAlpha = songSelection->alpha;
    songList->alpha = 0;
    songSelection->alpha = 0;
    songSelection->blocksTouches = false;
    inSettings = true;
    ShowBrowsing(false);
    settings->Open();
}
void MainMenuController::CloseSettings() {
    settings->configPosition = 0;
    settings->Owner().SetActive(false);
    songList->alpha = songListAlpha;
    songSelection->alpha = songSelectionAlpha;
    songSelection->blocksTouches = true;
    inSettings = false;
    ShowBrowsing(!selected);
}

void MainMenuController::CancelCallback() {
    if (inTransition) return;
    if (inSettings) return CloseSettings();
    if (!selected) return;
    songList->alpha = 1;
    songSelection->Owner().SetActive(false);
    for (const engine::Ref<engine::Animator>& transition : mapsTransitions) transition->Owner().SetActive(false);
    selected = false;
    MenuPosition = 0;
    ShowBrowsing(true);
}

void MainMenuController::QuitCallback() {
    if (!inTransition) engine::TheApp().Quit();
}
void MainMenuController::ResetBindings() {
    if (inSettings) settings->ResetBindings();
}

}  // namespace game::sablestep
