/*
 * Ties the boards, film strips, arrows, texts and hands of the lesson to one step number. Whoever
 * runs the lesson calls SetStepTutorial, which changes the boards and brings the film in line
 * through ActiveFiml. The hands are led separately, through ShowHands and PulseHands. The
 * references are used without a check, so they must be set before the component starts.
 */
#pragma once
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "game/safemode/vellotap/charts/MidiParser.h"
#include "game/safemode/vellotap/lesson/FilmStripScroller.h"
#include "game/safemode/vellotap/lesson/HandTutorial.h"

namespace game::vellotap {

// The lesson: by turns the game shows a kind of note, behind strips of film, and the player repeats it. The chart says
// when the next step comes.
class TutorialController final : public engine::Component {
public:
    // At an opacity of 0.3 while the game plays by itself, and at 0 while the player does.
    engine::Ref<engine::SpriteRenderer> _bgHaflLeft, _bgHaflRight;
    // _boardTut is for the player's turn and _boardAuto for the game's. The alpha of
    // _canvasGroupFiml also tells ActiveFiml whether there is anything to change.
    engine::Ref<engine::CanvasGroup> _boardTut, _boardAuto, _canvasGroupFiml;
    engine::Ref<engine::Label> _txtTutorial;
    engine::Ref<FilmStripScroller> _filmLeft, _filmRight;
    // Step 1 turns them on, step 2 off.
    engine::Ref<engine::Entity> _objArrowLeft, _objArrowRight;
    engine::Ref<HandTutorial> handLeft, handRight;
    // Keys of texts.
    std::string textStep1 = "vellotap.lesson.1", textStep2 = "vellotap.lesson.2", textStep3 = "vellotap.lesson.3";
    std::string textStep4 = "vellotap.lesson.4", textStep5 = "vellotap.lesson.5", textStep6 = "vellotap.lesson.6";
    std::string textStep7 = "vellotap.lesson.7";
    // Seconds for one fade; a change of boards needs two of them, one after the other.
    float fadeDuration = 0.3f;

    // A number outside 1 to 12 leaves boards and text alone and only matches the film to the
    // present auto-play flag.
    void SetStepTutorial(int step);  // counted from 1
    void ActiveFiml(bool isActive);
    void ShowHands(bool on);
    void PulseHands();
    void SetTextTutorial(const std::string& key);
    static engine::Tween DoFadeCanvasGroup(engine::CanvasGroup& canvasGroup, float to, float duration,
                                           engine::Delegate<void()> onComplete = {});
    static void DoFadeBg(engine::SpriteRenderer& background, float opacity, float duration);
    void DoFadeBgLeft(float opacity, float duration) { DoFadeBg(*_bgHaflLeft, opacity, duration); }
    void DoFadeBgRight(float opacity, float duration) { DoFadeBg(*_bgHaflRight, opacity, duration); }
    void MoveBoard(float x, float y, float duration, engine::Ease easeType, engine::Delegate<void()> onComplete = {},
                   float delayAfter = 0);
    // The list belongs to this object, so the reference must not be used after it is gone.
    const MidiParser::Notes& SetupDataTutorial();  // a short lesson without a chart
    DESCRIBED(TutorialController, _bgHaflLeft, _bgHaflRight, _boardTut, _boardAuto, _canvasGroupFiml, _txtTutorial,
              _filmLeft, _filmRight, _objArrowLeft, _objArrowRight, handLeft, handRight, textStep1, textStep2,
              textStep3, textStep4, textStep5, textStep6, textStep7, fadeDuration)

private:
    void OnFirstFrame() override;
    void Swap(engine::CanvasGroup& from, engine::CanvasGroup& to);
    void ShowArrows(bool on);
    MidiParser::Notes _notesData;
};

}  // namespace game::vellotap
