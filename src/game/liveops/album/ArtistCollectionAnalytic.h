#pragma once
#include "game/kit/bus/MessageBus.h"
#include "game/kit/utilities/AnalyticsMiddlewarePipeline.h"

namespace game {

class IArtistCollectionManager;

// Where a song was started from, as song events tell it.
enum class CollectionSongType : int {
    None = 0,    // only whether there is an album
    Main = 1,    // the album's own card
    Detail = 2,  // a sticker from near
};

// Tells analytics what the player does with the album. Every view that has something to tell owns one.
class ArtistCollectionAnalytic {
public:
    static constexpr const char *STICKER_BOX_CLAIM = "sticker_box_claim", *STICKER_ICON_CLICK = "sticker_icon_click",
                                *STICKER_ALBUM_SHOW = "sticker_album_show", *STICKER_UNLOCK = "sticker_unlock",
                                *STICKER_TUT_PU = "sticker_tut_pu", *STICKER_ALBUM_COMPLETE = "sticker_album_complete",
                                *STICKER_EXCHANGE_DOUBLE = "sticker_exchange_double",
                                *STICKER_INFO_VIEW = "sticker_info_view", *STICKER_PAGE_SCROLL = "sticker_page_scroll",
                                *STICKER_FEATURE_PU_SHOW = "sticker_feature_pu_show";

    ArtistCollectionAnalytic() = default;  // for the user property only
    explicit ArtistCollectionAnalytic(IArtistCollectionManager* manager);
    void Dispose() { messages_.Clear(); }  // what song events tell stays

    void LogStickerBoxClaim(int count) const;
    void LogStickerIconClick() const;
    void LogStickerAlbumShow(const std::string& albumName, const std::string& id) const;
    void LogStickerUnlock(const std::string& stickerName) const;
    void LogStickerTutPU() const;
    void LogStickerAlbumComplete(const std::string& setName, const std::string& setId, const std::string& reward,
                                 int rewardCount) const;
    void LogStickerExchangeDouble(const std::string& stickerName) const;
    void LogStickerInfoView(const std::string& stickerName) const;
    void LogStickerPageScroll(const std::string& albumName) const;
    void LogStickerFeaturePuShow() const;
    static void LogCollectionActiveUserProperty(bool isActive);

    // Until the player is home, at a result or on another tab.
    void AddParamsForStickerCollection(CollectionSongType kind);
    static void RemoveParamsForStickerCollection(CollectionSongType kind);

private:
    using Texts = std::initializer_list<std::pair<const char*, std::string>>;
    void LogAccumulatedCountAndIsTut(const char* event, Texts extra = {}) const;
    void OnSceneLoad(const Message& message) const;
    void OnSetSceneType(const Message& message) const;

    IArtistCollectionManager* _manager = nullptr;
    engine::Object self_;  // handlers bound to it are removed with this object
    MessageSubscriptions messages_;
};

}  // namespace game
