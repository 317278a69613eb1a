#pragma once
#include "engine/scene/Entity.h"
#include "game/safemode/sablestep/KeyActions.h"
#include "game/safemode/sablestep/maps/MapController.h"

namespace engine {
class AudioSource;
class Animator;
class Button;
class CanvasGroup;
class Clip;
class Image;
class Label;
}  // namespace engine

namespace game::sablestep {

class MenuSettings;

// The home of this game: a carousel of maps, the panel of the chosen one with difficulty and modifiers, and settings.
// Keys and buttons lead through all of it.
class MainMenuController final : public engine::Component {
public:
    std::vector<engine::Ref<MapController>> playableMaps;
    std::vector<engine::Ref<engine::Entity>> places;  // behind the panel, one for each map
    engine::Ref<MapController> selectedMap;
    int SelectedDifficulty = 4;
    int songPosition = 0;
    int MenuPosition = 0;  // what the keys are on: 0 play, 1 to 3 modifiers, 4 to 6 difficulties
    bool inTransition = false, selectionMoving = false, selected = false, inSettings = false;
    bool modApprentice = false, modPhantom = false, modHardcore = false;
    float ScoreModifier = 1;

    // --- the carousel
    engine::Ref<engine::CanvasGroup> songList;
    engine::Ref<engine::Entity> SongCDList, SongTransitionList;
    float MoveAmmount = 770, timeOfTravel = 0.2f, ScaleUnselected = 0.645f, ScaleSelected = 1;
    engine::Ref<engine::Button> BackButton, QuitButton, LeftSongButton, RightSongButton, SelectButton;
    engine::Ref<engine::Entity> title;  // shown together with the carousel

    // --- the panel
    engine::Ref<engine::CanvasGroup> songSelection;
    engine::Ref<engine::Label> mapTitle, mapSong, ScoreMultiplierText, HSScore, HSGrade, ModExplanation;
    engine::Ref<engine::Entity> HSMods, PhantomsPrefab, ApprenticePrefab, HardcorePrefab;
    engine::Color modActiveColor, modDisabledColor;
    engine::Ref<engine::Image> ApprenticeModBG, PhantomsModBG, HardcoreModBG;
    engine::Ref<engine::Label> ApprenticeModText, PhantomsModText, HardcoreModText;
    engine::Color SelectedDifficultyColor, UnselectedDifficultyColor;  // colours of the difficulties' bars
    engine::Color selectedNameColor, unselectedNameColor;
    engine::Ref<engine::Image> TutorialBar, EasyBar, NormalBar, HardBar;
    engine::Ref<engine::Label> TutorialText, EasyText, NormalText, HardText;
    std::vector<engine::Ref<engine::Entity>> focusable;  // what keys can reach, in the order of MenuPosition

    engine::Ref<engine::AudioSource> sfxSource, musicSource;
    engine::Ref<engine::Clip> changeSelectionSfx, selectSFX;
    engine::Ref<MenuSettings> settings;

    // --- keys
    void MoveUpCallback();
    void MoveDownCallback();
    void MoveLeftCallback();
    void MoveRightCallback();
    void SelectCallback();
    void CancelCallback();
    void SettingsCallback();
    void QuitCallback();

    // --- buttons
    void MoveSongLeft() { MoveSong(-1); }
    void MoveSongRight() { MoveSong(1); }
    void SelectMap();
    void PlayButton();
    void SetEasyMode() { ChooseDifficulty(4); }
    void SetNormalMode() { ChooseDifficulty(5); }
    void SetHardMode() { ChooseDifficulty(6); }
    void ChangeDifficultyLeft();
    void ChangeDifficultyRight();
    void ChangeApprenticeFeature() { ChangeFeature(1); }
    void ChangePhantomFeature() { ChangeFeature(2); }
    void ChangeHardcoreFeature() { ChangeFeature(3); }
    void ResetBindings();
    DESCRIBED(MainMenuController, playableMaps, places, songPosition, SelectedDifficulty, MenuPosition, songList,
              SongCDList, SongTransitionList, MoveAmmount, timeOfTravel, ScaleUnselected, ScaleSelected, BackButton,
              QuitButton, LeftSongButton, RightSongButton, SelectButton, title, songSelection, mapTitle, mapSong,
              ScoreMultiplierText, HSScore, HSGrade, ModExplanation, HSMods, PhantomsPrefab, ApprenticePrefab,
              HardcorePrefab, modActiveColor, modDisabledColor, ApprenticeModBG, PhantomsModBG, HardcoreModBG,
              ApprenticeModText, PhantomsModText, HardcoreModText, SelectedDifficultyColor, UnselectedDifficultyColor,
              selectedNameColor, unselectedNameColor, TutorialBar, EasyBar, NormalBar, HardBar, TutorialText, EasyText,
              NormalText, HardText, focusable, sfxSource, musicSource, changeSelectionSfx, selectSFX, settings,
              MoveUpCallback, MoveDownCallback, MoveLeftCallback, MoveRightCallback, SelectCallback, CancelCallback,
              SettingsCallback, QuitCallback, MoveSongLeft, MoveSongRight, SelectMap, PlayButton, SetEasyMode,
              SetNormalMode, SetHardMode, ChangeDifficultyLeft, ChangeDifficultyRight, ChangeApprenticeFeature,
              ChangePhantomFeature, ChangeHardcoreFeature, ResetBindings)

private:
    void OnFirstFrame() override;
    void OnDisabled() override { keys_.Unbind(); }
    void BuildCarousel();
    void BindButtons();
    void ListenToKeys();

    void MoveSong(int maps);
    engine::Routine Glide();
    void ShowArt(std::size_t map, bool isSelected) const;
    void ShowBrowsing(bool on) const;  // what belongs to the carousel alone

    void OpenPanel();
    void ShowRecord() const;
    void ShowDifficulties() const;
    void ShowMods();
    void ShowFocus(bool byKey) const;
    void Explain() const;
    void Focus(int position);  // moves the keys' marker there
    void ChooseDifficulty(int difficulty);
    void ChangeDifficulty();
    void ChangeFeature(int position);
    void ToggleMod(int position);
    void KeepMods() const;

    void BeginMap();
    engine::Routine StartSequence();
    void CloseSettings();
    void PlayMove() { PlaySound(changeSelectionSfx); }
    void PlayConfirm() { PlaySound(selectSFX); }
    void PlaySound(const engine::Ref<engine::Clip>& clip);

    std::vector<engine::Ref<engine::Entity>> mapsVisuals, mapsSelects;
    std::vector<engine::Ref<engine::Animator>> mapsTransitions;
    float songSelectionAlpha = 1, songListAlpha = 1;  // alphas to go back to when the settings close
    engine::Started gliding_, starting_;
    BoundKeys keys_;
};

}  // namespace game::sablestep
