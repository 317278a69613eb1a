#pragma once
#include "game/ads/banners/IBannerLayout.h"
#include "game/kit/signals/Listener.h"

namespace engine {
class RectBox;
class Scene;
enum class SceneMode : std::uint8_t;
}  // namespace engine

namespace game {

struct AdsEvent;
struct Message;

// The top banner area. It decides by scene and popup whether the banner shows, lowers the upper edge of its box for it,
// and fills the area with the game's own banner until a network's has come.
class BannerLayout : public Listener, public IBannerLayout {
public:
    engine::Ref<engine::RectBox> rectTransformBackfillBanner;
    float bannerSizeY = 150;  // the height of the area, in units of the canvas
    float bannerMargin = 1;
    std::vector<engine::Ref<engine::Entity>> deactiveObjects;  // hidden once the area opens
    std::vector<engine::Ref<engine::Entity>> worldObjects;     // moved up while the area is open
    std::vector<std::string> listSubScreen{"UserProfilerPopup", "ShopPopup", "ResultOnlineControllerSyncOp3"};
    bool firstOpenSonglist = false;  // the screen has only just opened, and its canvas may still change its height

    static float BannerHeight();        // the height of the area in the loaded scenes; 0 when none has one
    static bool CheckTopBannerShown();  // the player is in the test, and the area is open
    static bool IsOpen();
    static engine::Event<>& OnRefreshUI();
    void RefreshBackfillBanner(std::string viewName = {});  // applies the location rule
    void ResetLayout() override;
    DESCRIBED(BannerLayout, rectTransformBackfillBanner, bannerSizeY, bannerMargin, deactiveObjects, worldObjects,
              listSubScreen, firstOpenSonglist)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnLateFrame() override;

    void OnEnableBannerChanged(bool) { Refresh(); }
    void OnSceneLoaded(engine::Scene&, engine::SceneMode) { RefreshBackfillBanner(); }
    void OnViewLoaded(const std::string& name) { RefreshBackfillBanner(name); }
    void OnMessage(const Message& message);
    void OnTileStart();
    void OnCarouselChanged() { RefreshBackfillBanner(); }
    void HandleEvent(const AdsEvent& event);

    std::optional<std::string> LocationOf(const std::string& viewName);  // nothing when no banner belongs there
    void Open(const std::string& location);
    void ForceTurnOffBanner();
    void Refresh();
    void ShowBackfill(bool on) const;
    void Lower(float height) const;
    void MoveWorldObjects(float up) const;

    std::vector<engine::Vec3> worldPositions_;
    std::string currentSceneShowBanner_;
    float prevCanvasH_ = 0;
    bool isTileStart_ = false, bannerShowed_ = false;
};

}  // namespace game
