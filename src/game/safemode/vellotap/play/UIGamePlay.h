/*
 * Declares the component that holds the visible parts of a play and the score state behind them.
 * The public fields refer to labels, images, skeletons and sprites and are named in the DESCRIBED
 * list, while the hit counter, tween, backdrop material, score model and presenter stay private
 * and out of it. A BgType picks the backdrop, being both the argument of ShowBackground and the
 * key of the colour, sprite and hill maps. Countdown and ready-go are routines, so they can run
 * over several frames.
 */
#pragma once
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Sequence.h"
#include "engine/motion/skeletons/Skeleton.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/safemode/vellotap/play/EndTextController.h"
#include "game/safemode/vellotap/play/ScoreView.h"

namespace game::vellotap {

enum class BgType : std::uint8_t { normal, blue, green, light, dark };
// Repeats the names of the enum above, so a new mood has to be added in both lists.
DESCRIBED_ENUM(BgType, normal, blue, green, light, dark)

// What a play shows beside its notes: score, hearts, calls, and the backdrop in the song's mood.
class UIGamePlay final : public engine::Component {
public:
    engine::Ref<engine::Label> _txtCounterRevive, _txtHit, _txtMinus;
    engine::Ref<engine::Image> _goImage;
    engine::Ref<engine::Skeleton> _skeletonReady;
    engine::Ref<engine::Entity> _objHit, _bg2, _spaceship, _objPlayerHP;
    engine::Ref<ScoreView> _scoreView;
    engine::Ref<engine::SpriteRenderer> _srBgNormal, _srBgSpecial;
    std::map<BgType, engine::Color> _dictBgColor;
    std::map<BgType, engine::Ref<engine::Sprite>> _dictBgSprite, _dictHills;
    engine::Ref<EndTextController> _endTextController;
    float timeBetweenNumbers = 1, speed = 0.2f;

    engine::Routine PlayCountdown();
    engine::Routine ActiveReadyGo();
    void ShowEndText();
    void MinusHp(int hp);
    void ActiveObjHit(bool active);
    void IncreaseHit();
    const std::shared_ptr<ScoreModel>& GetScoreModel() const { return _scoreModel; }
    // Dereferences the optional without a check, so it may be called only once _scorePresenter
    // holds a value.
    const ScorePresenter& GetScorePresenter() const { return *_scorePresenter; }
    DESCRIBED(UIGamePlay, _txtCounterRevive, _txtHit, _txtMinus, _goImage, _skeletonReady, _objHit, _bg2, _spaceship,
              _objPlayerHP, _scoreView, _srBgNormal, _srBgSpecial, _dictBgColor, _dictBgSprite, _dictHills,
              _endTextController, timeBetweenNumbers, speed)

private:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void ShowBackground(BgType type);
    int _counterHit = 0;
    engine::Tween _sequence;
    bool _isLoopBg = false;
    engine::Ref<engine::Material> _matBg;
    std::shared_ptr<ScoreModel> _scoreModel;
    std::optional<ScorePresenter> _scorePresenter;
};

}  // namespace game::vellotap
