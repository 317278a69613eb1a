// Small components that dress the menus by a feature flag: the K-pop skin, Christmas, and extras on the splash.
#include "engine/base/text/Format.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Button.h"
#include "game/config/ConfigManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/PlayFeatures.h"
#include "game/config/features/ScreenFeatures.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/screens/MergeSceneType.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/SongTitle.h"
#include "game/ui/images/ImageLoaders.h"
#include "game/ui/text/MoveTextBox.h"

namespace game {

namespace {

bool IsKpop() { return Singleton::FeatureConfig().CustomUIKpop.IsEnabled(); }

}  // namespace

// Its object belongs to the skin, or is what the skin replaces.
class CustomUIKpop : public engine::Component {
public:
    bool _isEnabled = true;  // it is seen while the flag is this
    DESCRIBED(CustomUIKpop, _isEnabled)

private:
    void OnEnabled() override { Owner().SetActive(IsKpop() == _isEnabled); }
};

// The skin's pictures for the image and the button beside it.
class CustomUIKpopSprite : public engine::Component {
public:
    engine::Ref<engine::Sprite> _kpopNormalSprite, _kpopPressedSprite;
    DESCRIBED(CustomUIKpopSprite, _kpopNormalSprite, _kpopPressedSprite)

private:
    void OnEnabled() override {
        if (!IsKpop()) return;
        if (auto* image = Owner().Get<engine::Image>(); image && _kpopNormalSprite) image->sprite = _kpopNormalSprite;
        if (auto* button = Owner().Get<engine::Button>(); button && _kpopPressedSprite)
            button->pressedSprite = _kpopPressedSprite;
    }
};

// A part of the skin's top bar that belongs to the home tab alone.
class CustomUITopBarKpop : public engine::Component {
public:
    float _delayTime = 0.1f;
    DESCRIBED(CustomUITopBarKpop, _delayTime)

private:
    void OnCreated() override {
        if (IsKpop()) messages_.Add(MessageBusType::SetSceneType, {this, &CustomUITopBarKpop::UpdateTopBar});
    }
    void OnEnabled() override {
        if (IsKpop()) Start(DelayedOnEnable());
    }
    engine::Routine DelayedOnEnable() {
        co_await engine::Seconds(_delayTime);
        if (const MergeSceneType tab = ConfigManager::Instance().CurrentSceneType(); tab != MergeSceneType::NONE)
            Owner().SetActive(tab == MergeSceneType::HOME);
    }
    void UpdateTopBar(const Message& message) {
        Owner().SetActive(message.data.Or(MergeSceneType::NONE) == MergeSceneType::HOME);
    }
    MessageSubscriptions messages_;
};

// The skin's level and experience.
class LevelUIKpop : public engine::Component {
public:
    engine::Ref<engine::Label> _txtLevel, _txtExp;
    DESCRIBED(LevelUIKpop, _txtLevel, _txtExp)

private:
    void OnEnabled() override {
        const PlayerDataModel& profile = PlayerDataService::Instance().GetPlayerData();
        if (_txtLevel) _txtLevel->SetNumber(profile.LevelNew());
        if (_txtExp) _txtExp->text = engine::Format("{0}/{1} EXP", profile.xp, profile.NextLevelXP());
    }
};

// The skin's view of the song that is being loaded.
class SongInfoLoadingKpop : public engine::Component {
public:
    engine::Ref<MoveTextBox> _songName, _authorName;
    engine::Ref<LoadWebImage> _loadWebImage;
    DESCRIBED(SongInfoLoadingKpop, _songName, _authorName, _loadWebImage)

private:
    void OnEnabled() override {
        const SongPtr song = GlobalService::Instance().CurrentSongPlay();
        if (!song) return;
        _loadWebImage->ForceUpdateImgUrl(song->squareCover);
        _songName->SetText(TitleOf(*song));
        _authorName->SetText(song->singerName);
    }
};

// Its object is seen in a season with "christmas" in its name, if that dresses the avatar.
class CustomUIChristmas : public engine::Component {
    DESCRIBED(CustomUIChristmas)
    void OnEnabled() override {
        const auto& feature = Singleton::FeatureConfig().SeasonalUIConfig;
        Owner().SetActive(feature.IsEnabled() && feature.Config().EnableAvatarFrame &&
                          feature.Config().Season.find("christmas") != std::string::npos);
    }
};

// Puts further objects on the splash screen.
class FeatureSplashController : public engine::Component {
public:
    engine::Ref<engine::Entity> _idleObjectContainer, _bgEffectContainer;
    engine::Ref<engine::Entity> IdleObjectPrefab, BgEffectPrefab;
    DESCRIBED(FeatureSplashController, _idleObjectContainer, _bgEffectContainer, IdleObjectPrefab, BgEffectPrefab)

private:
    void OnFirstFrame() override {
        const auto& feature = Singleton::FeatureConfig().SplashScreenConfig;
        if (!feature.IsEnabled()) return;
        if (IdleObjectPrefab) engine::Copy(*IdleObjectPrefab, _idleObjectContainer.Get()).SetActive(true);
        if (BgEffectPrefab && feature.Config().EnableEffect)
            engine::Copy(*BgEffectPrefab, _bgEffectContainer.Get()).SetActive(true);
    }
};

}  // namespace game
