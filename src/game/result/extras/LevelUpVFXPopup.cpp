#include "game/result/extras/LevelUpVFXPopup.h"

#include "engine/draw/Sprite.h"
#include "engine/particles/Particles.h"
#include "engine/ui/UiTweens.h"
#include "game/audio/AudioEffectManager.h"
#include "game/kit/utilities/DeviceUtils.h"
#include "game/social/profile/AvatarFrameLevelLoader.h"
#include "game/ui/LocalizationData.h"

namespace game {

using namespace engine;

namespace {
PerRun<LevelUpVFXData> levelUpVFXData;
}

void LevelUpVFXPopup::CacheLevelUpData(const LevelUpVFXData& data) {
    if (!std::exchange(levelUpVFXData->IsInQueue, true)) levelUpVFXData->OldLevel = data.OldLevel;
    levelUpVFXData->NewLevel = data.NewLevel;
    ResourcesManager::LoadAvatarFrame(data.NewLevel);
    ResourcesManager::LoadAvatarFrame(data.OldLevel);
}

bool LevelUpVFXPopup::IsInQueue() { return levelUpVFXData->IsInQueue; }

void LevelUpVFXPopup::OnSet(const Any& given) {
    if (const auto* change = given.Find<LevelUpVFXData>()) CacheLevelUpData(*change);
    _content->SetLocalScale(Vec3(0));
}

// Without a network, or without both frames within a second, it closes unseen.
Routine LevelUpVFXPopup::PlayEffect() {
    constexpr float kPatience = 1;
    Ref<Sprite> oldFrame;
    newFrame_ = nullptr;
    for (float waited = 0; !oldFrame || !newFrame_; waited += TheClock().delta) {
        co_await NextFrame();
        if (waited >= kPatience || !DeviceUtils::HasInternet()) co_return OnClose();
        oldFrame = ResourcesManager::GetCachedAvatarFrame(levelUpVFXData->OldLevel);
        newFrame_ = ResourcesManager::GetCachedAvatarFrame(levelUpVFXData->NewLevel);
    }
    _avatarFrame->SetSprite(oldFrame);
    _text->SetText(LocalizationData::Fill(_textKey, {{"{0}", levelUpVFXData->NewLevel}}));
    levelUpVFXData->IsInQueue = false;
    PlayTextVFX();
    co_await Seconds(_autoCloseAfter);
    OnClose();
}

void LevelUpVFXPopup::PlayTextVFX() {
    ScaleTo(*_content, 1.0f, _popupDuration)
        .From(Vec3(0))
        .SetEase(_popupEase)
        .OnComplete({this, &LevelUpVFXPopup::PlayAvatarFrameVFX});
}

void LevelUpVFXPopup::PlayAvatarFrameVFX() {
    _particleVFX->Owner().SetActive(true);
    _particleVFX->Restart();
    AudioEffectManager::Instance().PlaySoundOneShot(_vfxAudio);
    _avatarFrame->SetSprite(newFrame_);
    for (const Ref<Image>& part : {_avatarFrame, _playerAvatarImg}) {
        ScaleTo(part->Owner(), 1.0f, _duration).From(Vec3(_initalEffectSize, 0)).SetEase(_ease);
    }
    ColorTo(*_avatarFrame, Color(), _duration).From({1, 1, 1, _initialAlphaValue}).SetEase(Ease::Linear);
}

}  // namespace game
