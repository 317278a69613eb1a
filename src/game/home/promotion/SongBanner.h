#pragma once
#include "engine/ui/widgets/Button.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/kit/screens/MergeSceneType.h"

namespace game {

class LoadWebImage;

// A picture that leads to a tab of the home screen, unless it is told to do otherwise.
class SongBanner : public engine::Component {
public:
    enum class SongBannerSetUpType : int { OVERRIDE = 0, ADDTIONAL = 1 };

    engine::Ref<LoadWebImage> _image;
    engine::Ref<engine::Button> _button;
    MergeSceneType _botNavigation = MergeSceneType::HOME;

    void SetBannerClickAction(engine::Delegate<void()> clickAction, SongBannerSetUpType type);
    void SetClickEventPram(AnalyticsParameters parameters) {
        _clickEventParam = std::move(parameters);
    }  // none: no event
    void SetUrl(std::string url) const;
    void OnSongBannerClick();
    DESCRIBED(SongBanner, _image, _button, _botNavigation, SetUrl)

private:
    void OnCreated() override;
    AnalyticsParameters _clickEventParam;
    engine::Event<> _songBannerClick;
};

}  // namespace game
