// The panel of the chosen map: its record, difficulties and modifiers, and how keys move on it.
#include "engine/base/text/Format.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/safemode/sablestep/TwoLines.h"
#include "game/safemode/sablestep/menu/MainMenuController.h"
#include "game/safemode/sablestep/menu/MenuSettings.h"
#include "game/songs/SongTitle.h"

namespace game::sablestep {
namespace {

enum Position : int { Play, Apprentice, Phantoms, Hardcore, Easy, Normal, Hard };

constexpr const char* kExplanations[] = {"", "You can no longer die!", "Attacks fade away.",
                                         "One hit and you're done!"};

}  // namespace

// ---------------------------------------------------------------- opening it
void MainMenuController::SelectMap() {
    if (!selected && !inTransition && !inSettings) OpenPanel();
}
void MainMenuController::OpenPanel() {
    for (std::size_t i = 0; i < mapsSelects.size(); ++i) {
        mapsSelects[i]->Get<engine::CanvasGroup>()->alpha = static_cast<int>(i) == songPosition ? 1 : 0;
    }
    SelectedDifficulty = selectedMap->GetMapDifficulty();
    if (!selectedMap->HasDifficulty(SelectedDifficulty)) SelectedDifficulty = selectedMap->startDifficulty;
    MenuPosition = Play;
    Explain();
    songList->alpha = 0.05f;
    songSelection->Owner().SetActive(true);
    selected = true;
    PlayConfirm();
    mapTitle->text = Said(selectedMap->title);
    mapSong->text = TitleNamed(selectedMap->song);
    const ActiveMods mods = selectedMap->GetActiveMods();
    modApprentice = mods.apprentice;
    modPhantom = mods.phantoms;
    modHardcore = mods.hardcore && !mods.apprentice;
    ShowRecord();
    ShowMods();
    ShowDifficulties();
    ShowFocus(false);
    ShowBrowsing(false);
}

void MainMenuController::ShowRecord() const {
    const Highscore record = selectedMap->GetHighscore(SelectedDifficulty);
    HSGrade->text = record.rank;
    HSGrade->Owner().SetActive(record.rank != "?");  // nobody has played it yet
    HSScore->text = record.score;
    for (engine::Entity* icon : HSMods->Children()) engine::Destroy(*icon);
    for (const auto& [letter, icon] :
         {std::pair('P', PhantomsPrefab), std::pair('A', ApprenticePrefab), std::pair('H', HardcorePrefab)}) {
        if (record.mods.find(letter) != record.mods.npos) engine::Copy(*icon, HSMods.Get());
    }
}

void MainMenuController::ShowDifficulties() const {
    const bool isTutorial = selectedMap->mapCode == "tutorial";
    TutorialBar->Owner().Parent()->SetActive(isTutorial);
    const engine::Ref<engine::Image> bars[] = {EasyBar, NormalBar, HardBar};
    const engine::Ref<engine::Label> names[] = {EasyText, NormalText, HardText};
    for (int i = 0; i < 3; ++i) {
        const bool isChosen = SelectedDifficulty == Easy + i;
        bars[i]->Owner().Parent()->SetActive(!isTutorial && selectedMap->HasDifficulty(Easy + i));
        bars[i]->color = isChosen ? SelectedDifficultyColor : UnselectedDifficultyColor;
        names[i]->color = isChosen ? selectedNameColor : unselectedNameColor;
    }
    TutorialBar->color = SelectedDifficultyColor;
    TutorialText->color = selectedNameColor;
}

void MainMenuController::ShowMods() {
    const auto show = [&](const engine::Ref<engine::Image>& face, const engine::Ref<engine::Label>& state, bool on,
                          const char* yes, const char* no) {
        face->color = on ? modActiveColor : modDisabledColor;
        face->Owner().Find("Icon")->Get<engine::Image>()->SetAlpha(on ? 1 : 0.6f);
        state->text = ValueBelow(on ? yes : no);
    };
    show(ApprenticeModBG, ApprenticeModText, modApprentice, "Apprentice: Yes", "Apprentice: No");
    show(PhantomsModBG, PhantomsModText, modPhantom, "Phantoms :  Yes", "Phantoms :  No");
    show(HardcoreModBG, HardcoreModText, modHardcore, "Hardcore :   Yes", "Hardcore :   No");
    ScoreModifier = (modPhantom ? 1.2f : 1.0f) * (modApprentice ? 0.6f : modHardcore ? 1.4f : 1.0f);
    ScoreMultiplierText->text = engine::Format("×{0:N1}", ScoreModifier);
}

// ---------------------------------------------------------------- modifiers and difficulties
void MainMenuController::ToggleMod(int position) {
    if (position == Apprentice) {
        modApprentice = !modApprentice;
        modHardcore = modHardcore && !modApprentice;
    } else if (position == Phantoms) {
        modPhantom = !modPhantom;
    } else if (position == Hardcore) {
        modHardcore = !modHardcore;
        modApprentice = modApprentice && !modHardcore;
    }
}
void MainMenuController::KeepMods() const {
    selectedMap->SetModApprentice(modApprentice);
    selectedMap->SetModPhantoms(modPhantom);
    selectedMap->SetModHardcore(modHardcore);
}
void MainMenuController::ChangeFeature(int position) {
    if (inTransition) return;
    MenuPosition = position;
    PlayMove();
    Explain();
    ToggleMod(position);
    KeepMods();
    PlayConfirm();
    ShowMods();
}

void MainMenuController::ChooseDifficulty(int difficulty) {
    if (inTransition) return;
    MenuPosition = difficulty;
    ChangeDifficulty();
}
void MainMenuController::ChangeDifficulty() {
    if (!selectedMap->HasDifficulty(MenuPosition)) {  // the choice is kept only if it can be played
        MenuPosition = SelectedDifficulty;
        return;
    }
    SelectedDifficulty = MenuPosition;
    selectedMap->ChangePredefinedDifficulty(SelectedDifficulty);
    PlayMove();
    ShowDifficulties();
    ShowRecord();
}
void MainMenuController::ChangeDifficultyLeft() {
    --MenuPosition;
    ChangeDifficulty();
}
void MainMenuController::ChangeDifficultyRight() {
    ++MenuPosition;
    ChangeDifficulty();
}

// ---------------------------------------------------------------- keys
void MainMenuController::Explain() const {
    if (MenuPosition <= Hardcore) ModExplanation->text = Said(kExplanations[MenuPosition]);
}
void MainMenuController::ShowFocus(bool byKey) const {
    for (std::size_t i = 0; i < focusable.size(); ++i) {
        const bool isOn = byKey && static_cast<int>(i) == MenuPosition;
        focusable[i]->SetLocalScale(engine::Vec3(isOn ? 1.06f : 1));
    }
}
void MainMenuController::Focus(int position) {
    MenuPosition = position;
    Explain();
    ShowFocus(true);
    PlayMove();
}

void MainMenuController::MoveUpCallback() {
    if (inSettings) return settings->Move(-1);
    if (inTransition || selectionMoving || !selected || MenuPosition == Play) return;
    constexpr int kNext[] = {Play, Hardcore, Apprentice, Phantoms, Play, Play, Play};
    Focus(kNext[MenuPosition]);
}
void MainMenuController::MoveDownCallback() {
    if (inSettings) return settings->Move(1);
    if (inTransition || selectionMoving || !selected || MenuPosition >= Easy) return;
    const int next[] = {SelectedDifficulty, Phantoms, Hardcore, Apprentice};
    Focus(next[MenuPosition]);
}

void MainMenuController::MoveLeftCallback() {
    if (inSettings) return settings->Change(-1);
    if (inTransition || selectionMoving) return;
    if (!selected) return MoveSongLeft();
    if (MenuPosition == Play) return Explain();
    if (MenuPosition <= Hardcore) return Focus(Play);
    if (MenuPosition == Easy) return;
    ChangeDifficultyLeft();
    ShowFocus(true);
}
void MainMenuController::MoveRightCallback() {
    if (inSettings) return settings->Change(1);
    if (inTransition || selectionMoving) return;
    if (!selected) return MoveSongRight();
    if (MenuPosition <= Hardcore) return Focus(Apprentice);
    if (MenuPosition == Hard) return;
    ChangeDifficultyRight();
    ShowFocus(true);
}

void MainMenuController::SelectCallback() {
    if (inTransition || inSettings) return;
    if (!selected) return OpenPanel();
    if (MenuPosition == Play) return BeginMap();
    if (MenuPosition <= Hardcore) ToggleMod(MenuPosition);
    PlayConfirm();
    ShowMods();
    KeepMods();
}

}  // namespace game::sablestep
