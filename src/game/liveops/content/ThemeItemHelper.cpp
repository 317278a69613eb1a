/*
 * Finds theme icons by id, first among the game's own assets and then on a server, with a copy
 * kept on the device; it also builds addresses for OTA content. A server icon goes from
 * LoadThemeIconAsync through Download, which tries the file extensions, to Fetch, which lets Renew
 * update the copy and then reads it. Sprites are kept in ImageFactory, and loadedIconIds remembers
 * the ids asked for here, so that the release methods leave others alone.
 */
#include "game/liveops/content/ThemeItemHelper.h"

#include <set>

#include "engine/base/DateTime.h"
#include "engine/base/json/Json.h"
#include "engine/base/text/Text.h"
#include "engine/draw/Texture.h"
#include "engine/files/DataFolder.h"
#include "engine/files/Preferences.h"
#include "engine/scene/Assets.h"
#include "engine/time/DoneWithin.h"
#include "engine/web/WebRequest.h"
#include "game/assets/labels/AddressableAssetsDatabase.h"
#include "game/ui/images/ImageFactory.h"

namespace game {

namespace {

constexpr const char *CONFIG_RESOURCE_PATH = "ThemeIconConfig", *CACHE_DIR_NAME = "theme_icon";
constexpr const char* PREFIX_PREF_KEY = "ThemeIcon_CachedCdnPrefix";
constexpr float kPatience = 10, kPatienceWithCopy = 1;  // seconds

struct Icons {
    Icons() : config(engine::TheAssets().Load<ThemeIconConfig>(CONFIG_RESOURCE_PATH)) {
        // A changed prefix turns off dated requests for as long as this object lives. The new
        // prefix is stored at once, so the next run sends dates again.
        forceRefresh = config && engine::ThePreferences().Text(PREFIX_PREF_KEY) != config->cdnPrefix;
        if (!forceRefresh) return;
        engine::ThePreferences().SetText(PREFIX_PREF_KEY, config->cdnPrefix);
        engine::ThePreferences().Save();
    }
    engine::Ref<ThemeIconConfig> config;
    bool forceRefresh = false;  // they have moved, so the dates of the copies say nothing
    std::map<std::string, engine::Task<ThemeItemHelper::Icon>> inFlight;
};
engine::PerRun<Icons> icons;
engine::PerRun<std::set<std::string>> loadedIconIds;

std::string FileOf(const std::string& name) { return engine::PathInside(CACHE_DIR_NAME, name); }

// Asks the server for an icon that is newer than the copy, and keeps it, also when nobody waits for it any more.
engine::Task<> Renew(std::string name) {
    const std::string file = FileOf(name), dateFile = file + "_LastModifiedTime";
    const engine::WebRequestRef request = engine::WebRequest::Get(icons->config->cdnPrefix + name);
    const auto date = engine::TheDataFolder().ReadOrSetAside(dateFile);
    // The date is sent when the icon itself is there too; otherwise the server could answer that
    // nothing changed while there is no copy to show.
    if (date && !date->empty() && engine::TheDataFolder().Has(file) && !icons->forceRefresh) {
        request->SetHeader("If-Modified-Since", *date);
    }
    co_await request->Send();
    // An unchanged icon is answered by a 304 without a body, so the copy stays as it is.
    if (!request->Succeeded() || request->Text().empty()) co_return;
    // The icon is written before its date: a new date beside an old icon would keep the server
    // from sending the new one.
    engine::TheDataFolder().Write(file, request->Text());
    engine::TheDataFolder().Write(dateFile, request->Header("Last-Modified"));
}

engine::Task<engine::WebRequestRef> Fetch(std::string name) {
    const std::string file = FileOf(name);
    const engine::Task<> renewed = Renew(name);
    // With a copy at hand a slow server holds the caller up for about 1 second instead of 10; what
    // Renew brings later serves a later load.
    co_await engine::DoneWithin(engine::TheDataFolder().Has(file) ? kPatienceWithCopy : kPatience, renewed);
    if (!engine::TheDataFolder().Has(file)) co_return nullptr;
    const engine::WebRequestRef copy = engine::WebRequest::Get("file://" + engine::TheDataFolder().PathOf(file));
    co_await copy->Send();
    co_return copy->Succeeded() ? copy : nullptr;
}

engine::Task<ThemeItemHelper::Icon> Download(std::string id) {
    for (const std::string& extension : icons->config->extensionOrder) {
        const engine::WebRequestRef answer = co_await Fetch(id + extension);
        if (!answer) continue;
        // Another load may have put the sprite there during the wait.
        if (ImageFactory::Contains(id)) co_return ImageFactory::GetWithoutCheck(id);
        engine::Texture* texture = answer->AsTexture();
        co_return texture ? ImageFactory::TryGetSprite(id, *texture) : nullptr;
    }
    co_return nullptr;
}

engine::Task<OTALatestMetadata> FetchMetadata(std::string url) {
    // The time in ticks changes the address from call to call, so that a cache does not answer
    // with an old document.
    const engine::WebRequestRef request =
        engine::WebRequest::Get(url + "?t=" + std::to_string(engine::DateTime::UtcNow().ticks));
    request->SetTimeout(kPatience);
    co_await request->Send();
    OTALatestMetadata latest;
    // A failed request leaves the problems empty and gives metadata with its default values; JSON
    // that cannot be read throws.
    const engine::Problems problems =
        request->Succeeded() ? engine::ReadJson(latest, request->Text()) : engine::Problems();
    if (!problems.empty()) throw std::runtime_error(engine::ToText(problems));
    co_return latest;
}

}  // namespace

engine::Task<ThemeItemHelper::Icon> ThemeItemHelper::LoadThemeIconAsync(std::string_view themeID) {
    const std::string id = engine::ToLower(themeID);
    if (!id.empty()) loadedIconIds->insert(id);
    if (id.empty() || ImageFactory::Contains(id) || !icons->config) {
        const engine::TaskSource<Icon> known;
        known.Complete(!id.empty() && ImageFactory::Contains(id) ? ImageFactory::GetWithoutCheck(id) : Icon());
        return known.Task();
    }
    engine::Task<Icon>& download = icons->inFlight[id];
    // Callers for the same id share a running download. A finished one is started anew, because
    // its sprite is not in ImageFactory: it failed or was removed since.
    if (!download || download.Done()) download = Download(id);
    return download;
}

engine::Task<ThemeItemHelper::Icon> ThemeItemHelper::FindThemeIconAsync(std::string themeID) {
    const Icon own = co_await AddressableAssetsDatabase::GetThemeIcon(themeID);
    co_return own ? own : co_await LoadThemeIconAsync(themeID);
}

engine::Task<> ThemeItemHelper::LoadCoverManual(std::string themeID, engine::Delegate<void(Icon)> onComplete) {
    const Icon icon = co_await FindThemeIconAsync(themeID);
    if (icon && onComplete) onComplete(icon);
}

void ThemeItemHelper::Release(std::string_view themeID) {
    // Loads are not counted, so one Release removes the sprite however often it was asked for.
    if (const std::string id = engine::ToLower(themeID); loadedIconIds->erase(id) > 0) ImageFactory::Remove(id);
}

void ThemeItemHelper::ReleaseAll() { std::ranges::for_each(std::exchange(*loadedIconIds, {}), &ImageFactory::Remove); }

std::string OTAPathResolver::GetBundleUrl(std::string_view baseUrl, std::string_view versionedPrefix) const {
    // Trailing slashes are cut, so that one slash joins the parts. For a base of slashes alone
    // npos + 1 is 0, and nothing of it is left.
    return std::string(baseUrl.substr(0, baseUrl.find_last_not_of('/') + 1)) + "/" + std::string(versionedPrefix);
}

std::string OTAPathResolver::GetCatalogUrl(std::string_view baseUrl, std::string_view versionedPrefix) const {
    return GetBundleUrl(baseUrl, versionedPrefix) + "/catalog.json";
}

engine::Task<OTALatestMetadata> OTAPathResolver::FetchLatestMetadataAsync(std::string latestJsonUrl) const {
    return FetchMetadata(std::move(latestJsonUrl));
}

}  // namespace game
