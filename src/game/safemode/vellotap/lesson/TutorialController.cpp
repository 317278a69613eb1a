/*
 * Turns step numbers into what the lesson shows. A step sets the auto-play flag of
 * GamePlayController, fades from one board to the other and sends the character to rest where
 * needed; ActiveFiml then follows the flag. From step 3 to 12 the odd steps let the game play and
 * the even ones ask the player. The fades go on after the calls have returned, and their ends
 * start whatever comes next.
 */
#include "game/safemode/vellotap/lesson/TutorialController.h"

#include "engine/base/math/Numbers.h"
#include "engine/motion/PictureTweens.h"
#include "engine/motion/Sequence.h"
#include "engine/ui/UiTweens.h"
#include "game/safemode/vellotap/data/CoreData.h"
#include "game/safemode/vellotap/play/GamePlayController.h"
#include "game/ui/LocalizationData.h"

namespace game::vellotap {

void TutorialController::OnFirstFrame() {
    // During the lesson nothing is hidden here; for a player who has done it, boards, film,
    // backgrounds and hands all go.
    if (!ThePlayer().IsDoneTutorial) return PulseHands();
    for (const auto& group : {_canvasGroupFiml, _boardAuto, _boardTut}) group->Owner().SetActive(false);
    for (const auto& half : {_bgHaflLeft, _bgHaflRight}) half->Owner().SetActive(false);
    ShowHands(false);
}

void TutorialController::ShowHands(bool on) {
    // LoopPulse activates the hands itself, so nothing else is needed to show them.
    if (on) return PulseHands();
    handLeft->SetActiveHand(false);
    handRight->SetActiveHand(false);
}
void TutorialController::PulseHands() {
    handLeft->LoopPulse(1.1f, 0.2f);
    handRight->LoopPulse(1.1f, 0.2f);
}
void TutorialController::ShowArrows(bool on) {
    _objArrowLeft->SetActive(on);
    _objArrowRight->SetActive(on);
}
void TutorialController::SetTextTutorial(const std::string& key) { _txtTutorial->SetText(LocalizationData::Get(key)); }

// ---------------------------------------------------------------- steps
void TutorialController::SetStepTutorial(int step) {
    GamePlayController& play = GamePlayController::Instance();
    // Used in steps 3, 5 and 7 only; the later demonstrations leave the character as it is.
    const auto rest = [](CharacterState2 state) {
        GameEvents::Instance().OnStateChanged({state, true, 0.4f, true, {0, 0, 0}, true, 1});
    };
    const auto show = [&] {
        play.IsAutoPlay = true;
        Swap(*_boardTut, *_boardAuto);
    };
    // From step 4 on, the text number is half the step plus one: step 8 takes textStep5.
    const auto ask = [&](const std::string& text) {
        play.IsAutoPlay = false;
        Swap(*_boardAuto, *_boardTut);
        SetTextTutorial(text);
    };
    switch (step) {
        // The first two steps have no demonstration before them, so the board is only faded in and
        // then gets a new text, without a swap.
        case 1:
            play.IsAutoPlay = false;
            DoFadeCanvasGroup(*_boardTut, 1, fadeDuration);
            SetTextTutorial(textStep1);
            ShowArrows(true);
            break;
        case 2:
            play.IsAutoPlay = false;
            SetTextTutorial(textStep2);
            ShowArrows(false);
            break;
        case 3: show(), rest(CharacterState2::idle); break;
        case 4: ask(textStep3); break;
        case 5: show(), rest(CharacterState2::idle2); break;
        case 6: ask(textStep4); break;
        case 7: show(), rest(CharacterState2::idle); break;
        case 8: ask(textStep5); break;
        case 9: show(); break;
        case 10: ask(textStep6); break;
        case 11: show(); break;
        case 12: ask(textStep7); break;
        default: break;
    }
    // Must come after the switch, as it reads the flag that the step has just set.
    ActiveFiml(play.IsAutoPlay);
}

// The second fade starts at the end of the first, so the boards are not mixed: with 0.3 the swap
// takes 0.6 seconds.
void TutorialController::Swap(engine::CanvasGroup& from, engine::CanvasGroup& to) {
    DoFadeCanvasGroup(from, 0, fadeDuration, {to, [this, &to] { DoFadeCanvasGroup(to, 1, fadeDuration); }});
}

void TutorialController::ActiveFiml(bool isActive) {
    const float to = isActive ? 1 : 0;
    // Steps that keep the mode end here, as step 2 does after step 1. In the middle of a fade the
    // alpha matches neither end, so a call then starts the fades anew.
    if (engine::NearlyEqual(_canvasGroupFiml->alpha, to)) return;
    DoFadeBgLeft(isActive ? 0.3f : 0, fadeDuration);
    DoFadeBgRight(isActive ? 0.3f : 0, fadeDuration);
    // The first fade goes to the value the film normally has already, so it mostly serves as a
    // wait of one fadeDuration. Turning on, alpha stays at 0 for 0.3 seconds, then the strips
    // start and it rises to 1, in step with the second board. Turning off, the strips stop before
    // the film fades out.
    DoFadeCanvasGroup(*_canvasGroupFiml, 1 - to, fadeDuration, {*this, [this, isActive, to] {
                                                                    _filmLeft->StartRun(isActive);
                                                                    _filmRight->StartRun(isActive);
                                                                    DoFadeCanvasGroup(*_canvasGroupFiml, to,
                                                                                      fadeDuration);
                                                                }});
}

// ---------------------------------------------------------------- moves
engine::Tween TutorialController::DoFadeCanvasGroup(engine::CanvasGroup& canvasGroup, float to, float duration,
                                                    engine::Delegate<void()> onComplete) {
    engine::Tween fade = engine::FadeTo(canvasGroup, to, duration);
    if (onComplete) fade.OnComplete(std::move(onComplete));
    return fade;
}
void TutorialController::DoFadeBg(engine::SpriteRenderer& background, float opacity, float duration) {
    engine::FadeTo(background, opacity, duration);
}
void TutorialController::MoveBoard(float x, float y, float duration, engine::Ease easeType,
                                   engine::Delegate<void()> onComplete, float delayAfter) {
    engine::Sequence move;
    move.Append(engine::SlideTo(engine::RectBox::Need(_boardTut->Owner()), {x, y}, duration).SetEase(easeType));
    // Holds back only onComplete: a slide of 0.3 with a delay of 0.5 calls it after 0.8 seconds.
    if (delayAfter > 0) move.Wait(delayAfter);
    if (onComplete) move.Call(std::move(onComplete));
}

const MidiParser::Notes& TutorialController::SetupDataTutorial() {
    struct Row {
        NoteLane lane;
        NoteType type;
        float duration, time;
        int velocity;
    };
    using enum NoteLane;
    using enum NoteType;
    // Sorted by time: four taps on the right from 8 to 14, four on the left from 20 to 26, then a
    // long note for each side, a double one and a rapid one of length 3.
    static constexpr Row kRows[] = {{Right, Single, 0, 8, 1},  {Right, Single, 0, 10, 1}, {Right, Single, 0, 12, 1},
                                    {Right, Single, 0, 14, 1}, {Left, Single, 0, 20, 1},  {Left, Single, 0, 22, 1},
                                    {Left, Single, 0, 24, 1},  {Left, Single, 0, 26, 1},  {Right, Long, 1, 33, 1},
                                    {Left, Long, 1, 38, 1},    {Left, Double, 0, 43, 10}, {Left, Rapid, 3, 48, 100}};
    // Ids follow the order of the rows, from 0 to 11.
    for (int id = 0; const Row& row : kRows) {
        _notesData.push_back(std::make_shared<NoteData>(
            NoteData{id++, row.lane, row.type, row.duration, row.time, row.velocity, true, BezierType::Straight}));
    }
    return _notesData;
}

}  // namespace game::vellotap
