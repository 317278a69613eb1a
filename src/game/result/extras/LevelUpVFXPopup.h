#pragma once
#include "engine/motion/Ease.h"
#include "game/effects/LevelUpVFXData.h"
#include "game/ui/views/SVView.h"

namespace engine {
class Clip;
class Image;
class Label;
class Particles;
class Sprite;
}  // namespace engine

namespace game {

// A popup that swaps the avatar's frame for that of a new level, and closes by itself. Several level-ups before it is
// shown count as one jump.
class LevelUpVFXPopup : public SVView {
public:
    engine::Ref<engine::Entity> _content;  // grows when the popup opens
    engine::Ref<engine::Particles> _particleVFX;
    engine::Ref<engine::Image> _avatarFrame, _playerAvatarImg;
    engine::Ref<engine::Label> _text;
    std::string _textKey;  // "{0}" is the level
    engine::Ref<engine::Clip> _vfxAudio;
    engine::Ease _ease = engine::Ease::OutBack, _popupEase = engine::Ease::OutBack;
    float _duration = 0.35f, _popupDuration = 0.25f, _autoCloseAfter = 3;  // seconds
    engine::Vec2 _initalEffectSize{1.4f};
    float _initialAlphaValue = 0;

    static void CacheLevelUpData(const LevelUpVFXData& data);
    static bool IsInQueue();

    void OnSet(const engine::Any& given) override;
    void OnEnableFS() override { Start(PlayEffect()); }
    void OnKeyBack() override { OnClose(); }
    void PlayTextVFX();
    void PlayAvatarFrameVFX();
    DESCRIBED(LevelUpVFXPopup, _content, _particleVFX, _avatarFrame, _playerAvatarImg, _text, _textKey, _vfxAudio,
              _ease, _popupEase, _duration, _popupDuration, _autoCloseAfter, _initalEffectSize, _initialAlphaValue,
              PlayTextVFX, PlayAvatarFrameVFX)

private:
    engine::Routine PlayEffect();
    engine::Ref<engine::Sprite> newFrame_;
};

}  // namespace game
