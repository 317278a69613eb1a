#include "game/safemode/tabbyfray/panels/LevelWinPanel.h"

#include "engine/motion/Sequence.h"
#include "engine/motion/animators/Animator.h"
#include "engine/scene/Assets.h"
#include "engine/ui/Image.h"
#include "game/safemode/tabbyfray/beat/RhythmMgr.h"
#include "game/safemode/tabbyfray/core/GameConstHelper.h"
#include "game/safemode/tabbyfray/levels/MapManager.h"
#include "game/safemode/tabbyfray/panels/GoHome.h"
#include "game/safemode/tabbyfray/run/IRhythmRun.h"
#include "game/safemode/tabbyfray/sound/MusicMgr.h"
#include "game/safemode/tabbyfray/story/ChapterIntroSequence.h"
#include "game/safemode/tabbyfray/story/IllustrationSequenceMgr.h"
#include "game/ui/LocalizationData.h"

namespace game::tabbyfray {

void LevelWinPanel::ShowPicture(engine::Image* image, bool isWin) {
    const std::string path = GameConstHelper::GetWinOrFailPicPath(isWin);
    if (!image || path.empty()) return;
    image->sprite = engine::TheAssets().Load<engine::Sprite>(path);
    image->TakeNativeSize();
}
void LevelWinPanel::ShowMe() {
    FollowLanguage(true);
    Owner().SetActive(true);
    MusicMgr::Instance().PlayBKMusic("Audio_win", true);
    ShowPicture(GetControl<engine::Image>("ImgWin"), true);
    UpdatePanelText();
    engine::After(0.06, {this, &LevelWinPanel::ShowCats}).SetLife(*this);
}
void LevelWinPanel::ShowCats() {
    for (const char* name : {"CatLeft", "CatRight"}) {
        ShowControl(name, true);
        if (auto* cat = GetControl<engine::Image>(name)) {
            if (auto* animator = cat->Owner().Get<engine::Animator>()) animator->SetTrigger("attach");
        }
    }
}

std::string LevelWinPanel::TimeText(float seconds) {
    const int whole = std::max(0, static_cast<int>(seconds));
    return engine::Format("{0:00}:{1:00}:{2:00}", whole / 3600, whole / 60 % 60, whole % 60);
}
void LevelWinPanel::UpdatePanelText() {
    TextMgr& texts = TextMgr::Instance();
    const int chapter = GameConstHelper::GetCurScene().first;
    const auto* run = chapter == 2 ? GetWorld().FindAny<IRhythmRun>() : nullptr;
    const std::string combo = LocalizationData::Get("tabbyfray.Combo:", "Combo:");
    if (chapter == 1) {
        SetText("TimeOrAccuracy", texts.GetText(10500, TimeText(RhythmMgr::Instance().StopTimer())));
        SetText("ComboCount", combo + std::to_string(RhythmMgr::Instance().GetMaxCombo()));
    } else if (run) {
        SetText("TimeOrAccuracy", texts.GetText(10501, run->GetAccuracy()));
        SetText("ComboCount", combo + std::to_string(run->GetMaxCombo()));
    }
    SetText("TxtWin", 10510);
    SetText("TxtNext", 10513);
    SetText("TxtAgain", 10514);
    SetText("TxtMap", 10203);
    ShowControl("TimeOrAccuracy", true);
    ShowControl("ComboCount", true);
}
void LevelWinPanel::UpdateTime(float) { SetText("TxtTime", ""); }

void LevelWinPanel::HideMe() {
    for (const char* name : {"CatLeft", "CatRight", "TimeOrAccuracy", "ComboCount"}) ShowControl(name, false);
    MusicMgr::Instance().StopBKMusic(false);
    FollowLanguage(false);
    Owner().SetActive(false);
}
void LevelWinPanel::ClickBtn(std::string btnName) {
    if (btnName == "BtnNext") return OnClickNext();
    if (btnName == "BtnReplay") ReplayLevel();
    else if (btnName == "BtnBack") BackToMap();
    else return;
    HideMe();
}
void LevelWinPanel::OnClickNext() {
    HideMe();
    if (MapManager::Instance().GoToNextLevel()) return;
    const auto ending = engine::TheAssets().Load<ChapterIntroSequence>("SO/ChapterIntroEnd");
    IllustrationSequenceMgr::Instance().InitChapterIntro(ending, [] { BackToMap(); });
}

}  // namespace game::tabbyfray
