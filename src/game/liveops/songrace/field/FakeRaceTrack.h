#pragma once
#include "engine/base/OrderedMap.h"
#include "game/kit/signals/Listener.h"

namespace engine {
class Button;
class Clip;
class Graphic;
class Image;
class Label;
class RectBox;
class Sprite;
}  // namespace engine

namespace game {

class VisualState;
struct SongRaceRacer;

// One lane of the race: a craft that climbs from the sea to the finish as far as its stars carry it.
class FakeRaceTrack : public Listener {
public:
    template <class T>
    using Ref = engine::Ref<T>;
    static constexpr float MOVE_ANIMATION_DURATION = 2;  // seconds

    // --- from data
    Ref<engine::Clip> _showClaimButtonSound;
    Ref<engine::Button> _trackButton, _claimButton;  // the player's lead to the prize at the end
    Ref<engine::Sprite> _defaultTrackSprite, _userTrackSprite;
    Ref<engine::Image> _trackImage, _badgeImage, _raceAvatarImage, _userAvatarImage, _caseImage, _caseEffectImage;
    engine::OrderedMap<std::string, Ref<engine::Sprite>> _badgeSprites;  // by rank
    engine::OrderedMap<int, Ref<engine::Sprite>> _caseSpriteDic;         // by rank; ranks that win nothing have no case
    Ref<engine::Entity> _carHolder, _climbArrowIndicator, _caseEffect;
    Ref<engine::RectBox> _carBobRect;
    float _bobAmplitude = 4, _bobDuration = 0.4f, _bobRandomVariance = 0.2f;
    Ref<engine::Graphic> _fireEffectGraphic;
    float _puffLifetime = 0.6f, _puffLifetimeVariance = 0.25f;
    Ref<engine::Label> _starText, _userNameText;
    Ref<VisualState> _visualState;  // 1 for the player's lane
    Ref<engine::Entity> _initPointTransform, _startPointTransform, _finishLineTransform;

    void Show(const SongRaceRacer& racer, int goal, Ref<engine::Sprite> craft);
    void ResetUI();  // moves the craft back to the start
    int TrackRank() const { return _trackRank; }
    int CurrentStars() const { return _currentStars; }

    void PlayEndEffect(bool isPlayerTrack, bool playPlayerOutroAnimation);
    void OpenResultPopup();

    DESCRIBED(FakeRaceTrack, _showClaimButtonSound, _trackButton, _claimButton, _defaultTrackSprite, _userTrackSprite,
              _trackImage, _badgeImage, _raceAvatarImage, _userAvatarImage, _caseImage, _caseEffectImage, _badgeSprites,
              _caseSpriteDic, _carHolder, _climbArrowIndicator, _caseEffect, _carBobRect, _bobAmplitude, _bobDuration,
              _bobRandomVariance, _fireEffectGraphic, _puffLifetime, _puffLifetimeVariance, _starText, _userNameText,
              _visualState, _initPointTransform, _startPointTransform, _finishLineTransform)

private:
    void OnCreated() override;
    void OnFrame() override;
    void OnDisabled() override;

    void SetStars(int stars, int maxStars);
    void SetRacePosition(int position);
    void UpdateCase(bool isEnd);
    engine::Task<> UpdateUserAvatarSprite(std::string id);
    void StartIdleAnimation();
    void EndMove();
    engine::Routine PlayPlayerOutroThenShowCaseEffect();

    int _trackRank = 1, _currentStars = -1;
    engine::Vec3 _moveStartPosition{0}, _targetLocalPosition{0};
    float _moveElapsedTime = 0;
    bool _isMoving = false;
};

}  // namespace game
