#pragma once
#include "engine/base/DateTime.h"
#include "engine/base/events/Event.h"
#include "engine/time/Task.h"

namespace game {

namespace PartyConstants {
inline constexpr const char *RemotePartyIDs = "PARTY_EVENT", *RemotePartyIDs_test = "PARTY_EVENT_Staging",
                            *RemotePartyIDs_dev = "PARTY_EVENT_Test";
inline constexpr const char *PrefPartyCheat = "party_cheat_enable", *PrefPartyCheatTime = "party_cheat_timespan",
                            *PrefPartyTestConfig = "party_test_config";
inline constexpr const char *LocalPartyPrefix = "party_fakedata_", *PrefPartyPrefix = "party_active_";
inline constexpr const char *TypeAlbum = "Discover_album", *TypeCrossPromo = "CrossPromo", *TypeAP = "Ap",
                            *TypeLoading = "Loading";
inline constexpr const char *TypeMainMenu = "Main_menu", *TypeResult = "Result", *TypeSfx = "Sfx", *TypeSOTD = "Sotd";
inline constexpr const char *PartyCachePath = "partyList", *CachedAssetListPath = "partyPreloadAssetList",
                            *PartyDataDirectory = "Party";
}  // namespace PartyConstants

// A template of an asset bundle that takes the place of a scene's object while a party is on.
struct PartyBundle {
    std::string bundleName, targetToReplace;
    friend bool operator==(const PartyBundle&, const PartyBundle&) = default;
    DESCRIBED(PartyBundle, bundleName, targetToReplace)
};

// One thing that a party dresses. Colours are six hex digits: see PartyListener::HextoColor.
struct BaseFeature {
    enum class PropertyType : int { Audio = 0, Image = 1, Bundle = 2 };
    using Preloads = std::vector<std::pair<PropertyType, std::string*>>;

    virtual ~BaseFeature() = default;
    virtual Preloads Preloaded() { return {}; }  // its addresses that are fetched before the party begins

    std::string type;
    std::vector<PartyBundle> listBundles;
    DESCRIBED(BaseFeature, type, listBundles)
};

struct AlbumFeature : BaseFeature {
    std::string displayNameLocId, displayDescriptionLocId, coverSquareUrl, coverSlantUrl, backgroundUrl,
        backgroundSpecialUrl;
    int position = 0;

    Preloads Preloaded() override;
    DESCRIBED(AlbumFeature, displayNameLocId, displayDescriptionLocId, coverSquareUrl, coverSlantUrl, backgroundUrl,
              backgroundSpecialUrl, position)
};

// The card above the home list. Its background changes in a cycle that is the same on every device.
struct AlbumPromoFeature : BaseFeature {
    static std::shared_ptr<AlbumPromoFeature>& Current();

    std::string logoUrl, featureName, description, buttonImgUrl, buttonContent, buttonAction;
    std::string backgroundUrl;    // of a text with a picture's address on each line
    int backgroundCycleTime = 0;  // seconds
    int position = 0;
    std::string layoutType, descriptionColor, textButtonColor;
    engine::DateTime startAt;  // these two are the party's
    std::string PartyId;
    std::string currentBgUrl;
    engine::Event<const std::string&> OnBgChanged;

    static engine::Task<> RefreshBg(std::weak_ptr<AlbumPromoFeature> feature);  // goes on while it lives
    Preloads Preloaded() override;
    DESCRIBED(AlbumPromoFeature, logoUrl, featureName, description, buttonImgUrl, buttonContent, buttonAction,
              (backgroundUrl, "listBackgroundUrl"), backgroundCycleTime, position, layoutType, descriptionColor,
              textButtonColor)
};

struct APFeature : BaseFeature {
    std::string themeBundleName, tileBundleName, moodBundleName;
    DESCRIBED(APFeature, themeBundleName, tileBundleName, moodBundleName)
};

struct LoadingFeature : BaseFeature {
    std::string loadingUrl, indicatorUrl;

    Preloads Preloaded() override;
    DESCRIBED(LoadingFeature, loadingUrl, indicatorUrl)
};

struct MainMenuFeature : BaseFeature {
    std::string backgroundUrl, headerImageURL, colorHexCode, colorButtonOnHexCode, colorButtonOffHexCode;
    std::string sceneVfxBundle, buttonPlayDecorImageUrl;

    Preloads Preloaded() override;
    DESCRIBED(MainMenuFeature, backgroundUrl, headerImageURL, colorHexCode, colorButtonOnHexCode, colorButtonOffHexCode,
              sceneVfxBundle, buttonPlayDecorImageUrl)
};

struct ResultFeature : BaseFeature {
    std::string backgroundUrl;

    Preloads Preloaded() override;
    DESCRIBED(ResultFeature, backgroundUrl)
};

struct SfxFeature : BaseFeature {
    std::string soundPlayClickUrl, bgmLoadingUrl;

    Preloads Preloaded() override;
    DESCRIBED(SfxFeature, soundPlayClickUrl, bgmLoadingUrl)
};

struct SOTDFeature : BaseFeature {
    static std::shared_ptr<SOTDFeature>& Current();  // no party sets it

    std::string logoUrl, featureName, albumName, bgColorSOTD, bgColorRefresh, bgColorLogo;
    std::string textColorSOTD, textColorRefresh, textColorLogo, textLogo;
    int position = 0, countdown = 0;
    engine::DateTime start;  // the party's

    Preloads Preloaded() override;
    DESCRIBED(SOTDFeature, logoUrl, position, countdown, featureName, albumName, bgColorSOTD, bgColorRefresh,
              bgColorLogo, textColorSOTD, textColorRefresh, textColorLogo, textLogo)
};

}  // namespace game
