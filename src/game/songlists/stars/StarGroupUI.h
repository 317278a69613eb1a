#pragma once
#include "engine/base/events/Event.h"
#include "engine/motion/Sequence.h"
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"
#include "engine/time/Task.h"
#include "game/songlists/stars/StarCrownUITarget.h"

namespace game {

class StarSongCard;

// What one icon shows.
enum class StarStatus : int { Active = 0, Inactive = 1, Crown = 2 };

DESCRIBED_ENUM(StarStatus, Active, Inactive, Crown)

// A row of stars, as many lit as were earned; crowns take their places from the left.
class StarGroupUI : public engine::Component {
public:
    std::vector<engine::Ref<StarSongCard>> _stars;
    float _appearAnimDelay = 0.25f;
    bool _isAutoShowAnimationAppear = false;  // the icons appear one by one whenever the row is enabled
    bool _isControlPreviewAudio = false;      // a preview is quieter while the icons appear
    float _previewBGMVolume = 0.25f, _previewBGMFadeDuration = 1;
    engine::Event<int> OnStarAppear, OnCrownAppear;  // the icon's index

    int CurrentStar = 0, CurrentCrown = 0;
    engine::Ref<game::StarCrownUITarget> StarCrownUITarget;

    int MaxStarCount() const { return static_cast<int>(_stars.size()); }
    // `typeKey` is a difficulty's name; an empty one leaves the icons' look as it is.
    void SetupStarIcons(int star, int crown, const std::string& typeKey = {});
    void SetupCrownIcons(int crown, const std::string& typeKey = {}) { ShowIcons(0, crown, typeKey); }

    // Starts by itself, unless it is put into another sequence.
    engine::Sequence GetStarGroupAnimation(int star, int crown);
    void PlayAnimation(int star, int crown) { GetStarGroupAnimation(star, crown); }
    void SetAutoAnimationAppear(bool on) { _isAutoShowAnimationAppear = on; }
    engine::Task<> CheckAndPlayJumpToTargetAnimation();  // waits until the icons have appeared

    DESCRIBED(StarGroupUI, _stars, _appearAnimDelay, _isAutoShowAnimationAppear, _isControlPreviewAudio,
              _previewBGMVolume, _previewBGMFadeDuration, OnStarAppear, OnCrownAppear)

private:
    void OnEnabled() override;
    void ShowIcons(int star, int crown, const std::string& typeKey);
    StarSongCard& Icon(int index) const { return *_stars[static_cast<std::size_t>(index)]; }

    bool isReadyToJumpToTarget_ = false;
    int star_ = 0, crown_ = 0;  // how many have appeared
};

}  // namespace game
