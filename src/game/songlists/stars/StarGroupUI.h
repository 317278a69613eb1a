#pragma once
#include "engine/base/OrderedMap.h"
#include "engine/base/events/Event.h"
#include "engine/motion/Ease.h"
#include "engine/motion/Sequence.h"
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"
#include "engine/time/Task.h"

namespace engine {
class Image;
class Particles;
}  // namespace engine

namespace game {

class VisualState;

// What one icon shows.
enum class StarStatus : int { Active = 0, Inactive = 1, Crown = 2 };
DESCRIBED_ENUM(StarStatus, Active, Inactive, Crown)

// The motions of one star or crown: it drops into its place, and a copy of it jumps away.
class StarCrownAnimation : public engine::Component {
public:
    std::vector<engine::Ref<engine::Image>> _icon;  // these fade
    engine::Ease _appearEase = engine::Ease::OutBack;
    float _appearScale = 3;
    engine::Vec3 _originalScale{1};

    engine::Sequence GetAppearAnimation(float duration, float delay);  // hides it at once
    engine::Sequence GetJumpToAnimation(engine::Vec3 position, float duration, float delay);
    void OnAppearComplete() { Put(_originalScale, 1); }
    DESCRIBED(StarCrownAnimation, _icon, _appearEase, _appearScale, _originalScale)

private:
    void Put(engine::Vec3 scale, float alpha);
};

// One icon of a StarGroupUI.
class StarSongCard : public engine::Component {
public:
    using Action = engine::Delegate<void()>;

    engine::Ref<VisualState> _visualState;  // its states are named after difficulties
    engine::OrderedMap<StarStatus, engine::Ref<engine::Entity>> _icons;
    engine::Ref<engine::Entity> _starState0;  // the empty place, below a star that appears
    engine::Ref<StarCrownAnimation> _starAnim, _crownAnim;
    engine::Ref<engine::Particles> _appearVFX;
    float _appearDuration = 0.5f, _jumpDuration = 1, _vfxDuration = 1;

    void UpdateState(StarStatus status, const std::string& difficulty);
    void SetupStateForAnimation();
    engine::Sequence GetAnimStarAppear(Action onComplete);
    engine::Sequence GetAnimCrownAppear(Action onComplete);
    engine::Sequence GetStarAnimJumpToTarget(const engine::Entity& target, Action onComplete, float delay);
    engine::Sequence GetCrownAnimJumpToTarget(const engine::Entity& target, Action onComplete, float delay);

    DESCRIBED(StarSongCard, _visualState, _icons, _starState0, _starAnim, _crownAnim, _appearVFX, _appearDuration,
              _jumpDuration, _vfxDuration)

private:
    engine::Sequence Appear(StarCrownAnimation& icon, Action onComplete);
};

// The place to which earned stars and crowns jump from the home screen's result card.
class StarCrownUITarget : public engine::Component {
public:
    engine::Ref<engine::Entity> Target;
    engine::Event<> OnAnyStarOrCrownJumpComplete;

    void Init();
    DESCRIBED(StarCrownUITarget, Target, OnAnyStarOrCrownJumpComplete, Init)
};

// A row of stars, as many lit as were earned; crowns take their places from the left.
class StarGroupUI : public engine::Component {
public:
    std::vector<engine::Ref<StarSongCard>> _stars;
    float _appearAnimDelay = 0.25f;
    bool _isAutoShowAnimationAppear = false;  // whenever it is enabled
    bool _isControlPreviewAudio = false;      // a preview is quieter while the icons appear
    float _previewBGMVolume = 0.25f, _previewBGMFadeDuration = 1;
    engine::Event<int> OnStarAppear, OnCrownAppear;  // the icon's index

    int CurrentStar = 0, CurrentCrown = 0;
    engine::Ref<game::StarCrownUITarget> StarCrownUITarget;

    int MaxStarCount() const { return static_cast<int>(_stars.size()); }
    // `typeKey` is a difficulty's name; an empty one leaves the icons' look as it is.
    void SetupStarIcons(int star, int crown, const std::string& typeKey = {});
    void SetupCrownIcons(int crown, const std::string& typeKey = {}) { ShowIcons(0, crown, typeKey); }

    engine::Sequence GetStarGroupAnimation(int star, int crown);  // plays unless it is put into another
    void PlayAnimation(int star, int crown) { GetStarGroupAnimation(star, crown); }
    void SetAutoAnimationAppear(bool on) { _isAutoShowAnimationAppear = on; }
    engine::Task<> CheckAndPlayJumpToTargetAnimation();  // once the icons have appeared

    DESCRIBED(StarGroupUI, _stars, _appearAnimDelay, _isAutoShowAnimationAppear, _isControlPreviewAudio,
              _previewBGMVolume, _previewBGMFadeDuration, OnStarAppear, OnCrownAppear)

private:
    void OnEnabled() override;
    void ShowIcons(int star, int crown, const std::string& typeKey);
    StarSongCard& Icon(int index) const { return *_stars[static_cast<std::size_t>(index)]; }

    bool isReadyToJumpToTarget_ = false;
    int star_ = 0, crown_ = 0;  // that have appeared
};

}  // namespace game
