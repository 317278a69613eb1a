#pragma once
#include "game/ads/banners/IBannerLayout.h"
#include "game/config/features/AdFeatures.h"
#include "game/kit/signals/Listener.h"

namespace engine {
class RectBox;
}

namespace game {

struct AdsEvent;
struct Message;

// Asks for the bottom banner while it is enabled, if the feature lists its placement, and raises the lower edge of its
// box by the banner's height. With the placement Popup it follows popups opening and closing instead.
//
//     "RectBox": { "at": "Fill" }, "BannerController": { "placement": "Result" }
class BannerController : public Listener, public IBannerLayout {
public:
    BannerConfig::Placement placement = BannerConfig::Placement::None;
    engine::Ref<engine::RectBox> contentRectTransform;  // another box that is raised
    float bannerMargin = 0;
    float debounceTime = 0.3f;
    bool refreshLayoutImmediately = false;  // makes room before a banner has come

    static bool IsAsked();  // some screen wants the banner
    void ResetLayout() override;
    DESCRIBED(BannerController, placement, contentRectTransform, bannerMargin, debounceTime, refreshLayoutImmediately)

private:
    void OnEnabled() override;
    void OnDisabled() override;
    bool IsPlacementEnabled() const;
    bool MakesRoom() const;
    void OnPopupMessage(const Message& message);
    engine::Routine Debounce(bool shows);
    void HandleEvent(const AdsEvent& event);
    void ShowBanner();
    void HideBanner();
    void RefreshLayout();
    void Raise(float height) const;

    engine::Started debounce_;
    bool hasAsked_ = false;  // this screen is counted among those that want the banner
};

}  // namespace game
