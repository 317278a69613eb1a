/*
 * Guides a player through the opening seconds of the first song. On the first frame it either
 * switches its own entity off or hooks into the gameplay core's events, and from then on those
 * events drive it. The first game start runs a coroutine that shows the band, counts down to the
 * first tile and hides the band again; later misses, presses and the round's end change the
 * prompts. Two flags link these paths: `phase1Shown_` makes the band appear once and gates the
 * closing message, while `reactsToPresses_` lets presses flash the perfect line.
 */
#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/PictureTweens.h"
#include "engine/motion/Sequence.h"
#include "engine/motion/animators/Animator.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiTweens.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/judging/score/IncreaseScoreInGame.h"
#include "game/gameplay/tiles/TileBase.h"
#include "game/kit/signals/Listener.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/themes/core/ThemeController.h"
#include "game/ui/LocalizationData.h"

namespace game {

using namespace engine;

// Lies over the first song where that runs in phases: a band over the line with a count to the first tile, prompts
// after a miss, and the skip button. While the band is there, it is in its step phase.
class UITutorial2 : public Listener {
public:
    static constexpr int TUTORIAL_FINISH_STEP = 2;

    Ref<RectBox> mask;
    Ref<CanvasGroup> image;  // dims all but the band
    Ref<Entity> buttonSkip, uiSongTitle;
    Ref<Label> text, textSafetyNet;
    Ref<Image> bgTxt;
    // `CountToFirstTile` passes it to `ShowPhase` as the tile height.
    float bandHeight = 3;  // in the world

    // The mask's own active flag is the state itself. `HidePhase` clears it after its one-second
    // fade, so the step phase outlasts that call by a second.
    bool IsInStepPhase() const { return mask->Owner().OwnActive(); }

    void SkipButton_OnClick() {
        buttonSkip->SetActive(false);
        mask->Owner().SetActive(false);
        text->text.clear();
        reactsToPresses_ = false;
        Core().SkipTutorial();
        AnalyticsHelper::LogNormalAnalytic("skip_tutorial_click");
        LogRealStart();
    }

    void ShowPhase(Vec3 center, float tileHeight) {
        if (std::exchange(phase1Shown_, true)) return;
        // Takes a point so far above the centre from the world to the screen and then into this
        // entity's canvas, and keeps its y.
        const auto heightOf = [&](float above) {
            return Canvas::PointOn(Owner(), Core().cam->WorldToScreen(center + Vec3(0, above, 0))).y;
        };
        mask->Owner().SetActive(true);
        mask->SetAnchoredPosition({0, heightOf(0)});
        // The band is a fifth taller than the tile looks on the canvas: edges at y 100 and 350
        // give 1.2 * 250 = 300.
        mask->SetHeight(1.2f * (heightOf(tileHeight / 2) - heightOf(-tileHeight / 2)));
        reactsToPresses_ = true;
        Say(*text, "TAP TILE TO START");
        RunIdleAnimation(false);
    }
    void ShowTapNow() const { Say(*text, "TAP NOW"); }
    // Takes the seconds left to the first tile, negative once it is due. Outside -0.2 to 2 there
    // is no text, and within 0.2 of the tile on either side it says to tap.
    void ShowCount(float time) const {
        if (time > 2 || time < -0.2f) {
            bgTxt->Owner().SetActive(false);
            text->text.clear();
        } else if (time <= 0.2f) {
            text->text = LocalizationData::Get("TAP NOW");
        } else {
            // Rounds up, so 1.3 seconds left reads as 2 and 0.5 as 1; zero is never shown.
            text->text = LocalizationData::Fill("TAP IN {0}", {{"{0}", static_cast<int>(std::ceil(time))}});
        }
    }
    void HidePhase() {
        FadeTo(*text, 0, 1);
        FadeTo(*image, 0, 1).OnComplete({*this, [this] { mask->Owner().SetActive(false); }});
        reactsToPresses_ = false;
        // The flash ends before the animator is enabled again, so that the two do not work on the
        // line together.
        flash_.Kill(true);
        RunIdleAnimation(true);
    }
    // Replaces the text that `ShowPhase` has just set. It stays until the count takes over at two
    // seconds.
    void TextReady() const {
        Say(*text, "GET READY", 0.1);
        ScaleTo(text->Owner(), 1.0f, 0.35).From(Vec3(1.5f)).SetDelay(0.1);
    }

    DESCRIBED(UITutorial2, mask, image, buttonSkip, uiSongTitle, text, textSafetyNet, bgTxt, bandHeight,
              SkipButton_OnClick, ShowTapNow, ShowCount, HidePhase, TextReady)

private:
    static constexpr double kFade = 0.175;  // seconds
    static GamePlayCore& Core() { return *TheWorld().FindAny<GamePlayCore>(); }

    void OnFirstFrame() override {
        PlayerDataService& player = PlayerDataService::Instance();
        const auto& flow = ConfigManager::Instance().GameConfigsFrb().TutorialFlow;
        if (player.IsTutorialDone() || !flow || !flow->phases || player.Tutorial2Step() == TUTORIAL_FINISH_STEP) {
            // Leaves before the `Listen` calls, so a player who needs no tutorial gets none of the
            // events below.
            return Owner().SetActive(false);
        }
        buttonSkip->SetActive(flow->skipTutorial);
        if (flow->skipTutorial && uiSongTitle) uiSongTitle->SetActive(false);
        GamePlayCore& core = Core();
        Listen(core, core.OnGameFirstStart, {*this, [this] { Start(CountToFirstTile()); }});
        Listen(core, core.OnContinueGame, {this, &UITutorial2::TapWhenDie});
        Listen(core, core.OnGameEndRound, {this, &UITutorial2::OnRoundEnd});
        Listen(core, core.OnTileHit_PointerDown, {this, &UITutorial2::OnTilePressed});
    }

    Routine CountToFirstTile() {
        buttonSkip->SetActive(false);
        // Asked again here, as the step may have changed between the first frame and the start of
        // the game.
        if (PlayerDataService::Instance().Tutorial2Step() == TUTORIAL_FINISH_STEP) co_return;
        ShowPhase(Core().perfectLine->Position(), bandHeight);
        TextReady();
        // Runs 0.2 seconds past the due time, which is how long "TAP NOW" may stay.
        for (const double due = TheClock().time + GamePlayCore::kLeadIn; TheClock().time < due + 0.2;) {
            // Without this test `ShowCount` would clear "GET READY" in the first frame that has
            // more than two seconds left.
            if (due - TheClock().time <= 2) ShowCount(static_cast<float>(due - TheClock().time));
            co_await NextFrame();
        }
        HidePhase();
    }

    // In the step phase the prompt goes into the band's text; otherwise it gets a background of
    // its own and names the gesture of the tile that was missed.
    void TapWhenDie() {
        if (IsInStepPhase()) return Say(*text, "TAP TO CONTINUE");
        bgTxt->Owner().SetActive(true);
        FadeTo(*bgTxt, 0.65f, kFade).From(0);
        const Ref<TileBase> tile = Core().Taps().lastDieTile;
        // With no tile, or one without note data, it falls back to `Single` and so to the general
        // prompt.
        switch (tile && tile->noteData ? tile->noteData->type : NoteDataType::Single) {
            case NoteDataType::Multi: return Say(*textSafetyNet, "TAP & HOLD");
            case NoteDataType::Dual_Single: return Say(*textSafetyNet, "TAP WITH BOTH THUMPS");
            case NoteDataType::Dual_Multi: return Say(*textSafetyNet, "TAP & HOLD WITH BOTH THUMPS");
            default: return Say(*textSafetyNet, "TAP TO CONTINUE");
        }
    }

    void OnRoundEnd(int) {
        // The closing message belongs to those who saw the band.
        if (!phase1Shown_) return;
        text->text = LocalizationData::Get("EXCELLENT!") + "\n" + LocalizationData::Get("TIME FOR REAL ACTION!");
        // `HidePhase` has faded the text to 0, so it must be faded in again. The start is logged
        // when that is done.
        FadeTo(*text, 1, 1).From(0).OnComplete([] { LogRealStart(); });
        reactsToPresses_ = false;
        IncreaseScoreInGame::OnScoreChange()(0);  // only what is shown: the result still tells what was earned
    }

    void OnTilePressed(TileBase&, Vec3) {
        bgTxt->Owner().SetActive(false);  // with the prompt after a miss
        text->text.clear();
        auto* line = reactsToPresses_ ? OfPerfectLine<SpriteRenderer>() : nullptr;
        if (!line) return;
        // A quick second press starts the flash over instead of having two sequences colour the
        // same line.
        flash_.Kill();
        Sequence flash;
        // Green within 0.15 seconds, held for 0.5, then white within 0.3: 0.95 seconds in all.
        flash.Append(ColorTo(*line, {0, 1, 0, 0.8f}, 0.15)).Wait(0.5).Append(ColorTo(*line, {1, 1, 1, 0.8f}, 0.3));
        flash_ = flash.SetTarget(*line);
    }

    template <class Part>
    static Part* OfPerfectLine() {
        // Looked up at each call and null when there is no theme or no line, so callers must test
        // the result.
        const auto* theme = TheWorld().FindAny<ThemeController>();
        return theme && theme->perfectLineObject ? theme->perfectLineObject->GetBelow<Part>() : nullptr;
    }
    static void RunIdleAnimation(bool on) {
        if (auto* animator = OfPerfectLine<Animator>()) animator->SetEnabled(on);
    }
    static void Say(Label& label, std::string_view key, double seconds = kFade) {
        label.text = LocalizationData::Get(key);
        FadeTo(label, 1, seconds).From(0);
    }
    static void LogRealStart() {
        if (!GlobalService::IsNewUser()) return;
        AnalyticsHelper::LogNormalAnalytic("FN Song Start Tutorial", "From", "Origin");
        AnalyticsHelper::LogNormalAnalytic("FN Song Start All", "From", "Tutorial");
    }

    // `phase1Shown_` is never reset here, which is what makes `ShowPhase` work once per instance.
    bool phase1Shown_ = false, reactsToPresses_ = false;
    Tween flash_;
};

}  // namespace game
