#pragma once
#include "engine/time/CancelToken.h"
#include "engine/time/Task.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/composition/GameFeatureInstaller.h"
#include "game/kit/container/ContainerBuilder.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class Sprite;
}  // namespace engine

namespace game {

struct SongPromotionPopupConfig;

struct SongPromotionPopupModel {
    int AppOpenCount = 0;
    int LastPopupShownCount = 0;  // the value of AppOpenCount when the popup last opened; 0 when it never did
    std::string LastShownCoverUrl;
    std::string ExploredCoverUrl, ExploredDestination, ExploredId;  // the campaign that the player has followed
    DESCRIBED(SongPromotionPopupModel, AppOpenCount, LastPopupShownCount, LastShownCoverUrl, ExploredCoverUrl,
              ExploredDestination, ExploredId)
};

struct SongPromotionPopupAnalytic {
    static void LogShow();
    static void LogClick(const std::string& action);  // "enter" or "close"
};

// Advertises one campaign of remote configuration: decides once a run, after the splash screen, whether its popup is
// due, loads what that shows, and carries out its button.
class SongPromotionPopupService : public IStartable {
public:
    void Start() override;
    void Dispose();
    void OnExploreClicked(const std::string& destination, const std::string& id);

    bool ShouldShowByReOpen(const SongPromotionPopupConfig& config) const;
    static bool IsDestinationValid(const std::string& destination, const std::string& id);
    static bool HasExtension(std::string_view url, std::string_view extension);
    static SongPtr ResolveSong(const std::string& id);

private:
    engine::Task<> TryShowPopupAsync(engine::CancelToken token);
    void Save() const;

    SongPromotionPopupModel model_;
    MessageSubscriptions messages_;
    std::optional<engine::CancelSource> showAttempt_;
};

// What the popup is opened with: one of the three kinds of content.
struct SongPromotionPopupContext {
    SongPromotionPopupService* Service = nullptr;
    engine::Ref<engine::Sprite> Cover;
    std::string VideoFile, LottieJson;  // the video is deleted when the popup closes
    std::string Destination, Id;
    std::string Name = {};  // the name of the song or album that the popup leads to
    bool IsAdsUnlockSong = false;
};

class SongPromotionPopupInstaller : public GameFeatureInstaller {
public:
    bool CanInstall() const override;
    void Install(ContainerBuilder& builder) override;
    DESCRIBED(SongPromotionPopupInstaller)
};

}  // namespace game
