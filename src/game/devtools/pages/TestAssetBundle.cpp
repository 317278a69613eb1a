#include "game/devtools/pages/TestAssetBundle.h"

#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/host/App.h"
#include "engine/input/Clipboard.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/TextField.h"
#include "engine/web/WebRequest.h"
#include "game/assets/Resources2.h"
#include "game/config/ConfigManager.h"
#include "game/config/DeveloperSwitches.h"
#include "game/home/SmoothSwichScene.h"
#include "game/kit/logging/LogV2.h"
#include "game/songs/loading/SongMetadataManager.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {
namespace {

constexpr const char* kTestSonglist = "PREF_TEST_SONGLIST_URL";
constexpr std::string_view kEditor = "edit?usp=sharing", kTable = "export?format=tsv";

std::string ProductionSonglist() { return engine::ThePreferences().Text("GM_SONG_CONFIG"); }
bool IsBlank(const std::string& text) { return engine::Trim(text).empty(); }

// True for a blank text, which takes the override away.
bool Keep(const char* key, const std::string& text) {
    const bool isBlank = IsBlank(text);
    if (isBlank) engine::ThePreferences().Delete(key);
    else engine::ThePreferences().SetText(key, text);
    engine::ThePreferences().Save();
    return isBlank;
}

}  // namespace

std::string TestAssetBundle::ToTableUrl(std::string sharedUrl) {
    if (sharedUrl.ends_with(kEditor)) sharedUrl.replace(sharedUrl.size() - kEditor.size(), kEditor.size(), kTable);
    return sharedUrl;
}

void TestAssetBundle::SetMessage(const std::string& mess) const { message->text = mess; }

void TestAssetBundle::OnEnabled() {
    SetMessage("");
    assetBundleUrl->SetTextSilently(Resources2::Api().config.urlConfig.assetBundleFullURL);
    theme->SetTextSilently(engine::ThePreferences().Text(developer::kOverrideTheme));
    songlistUrl->SetTextSilently(engine::ThePreferences().Text(kTestSonglist));
}

// ---------------------------------------------------------------- bundles
void TestAssetBundle::ButtonCopyAssetBundleURL_OnClick() {
    engine::SetClipboardText(assetBundleUrl->Text());
    SetMessage("Copied assetbundle url to clipboard");
}
void TestAssetBundle::ButtonClearAssetBundleURL_OnClick() {
    assetBundleUrl->SetText("");
    SetMessage("Cleared asset bundle url");
}
void TestAssetBundle::ButtonFillDefaultAssetBundleURL_OnClick() {
    assetBundleUrl->SetText(engine::TheSettings().Text("developer.bundles_development"));
    SetMessage("Fill development assetbundle url");
}
void TestAssetBundle::ButtonFillQCAssetBundleURL_OnClick() {
    assetBundleUrl->SetText(engine::TheSettings().Text("developer.bundles_qc"));
    SetMessage("Fill QC assetbundle url");
}
void TestAssetBundle::ButtonFillProductionAssetBundleURL_OnClick() {
    assetBundleUrl->SetText(engine::ThePreferences().Text(developer::kProductionBundles));
    SetMessage("Fill production assetbundle url");
}
void TestAssetBundle::ButtonApplyAssetBundleURL_OnClick() {
    const bool isProduction = Keep(developer::kTestBundles, assetBundleUrl->Text());
    SetMessage(isProduction ? "Apply production AssetBundle url" : "Apply test AssetBundle url");
    engine::TheApp().Quit();
}

// ---------------------------------------------------------------- the theme
void TestAssetBundle::ButtonCopyTheme_OnClick() {
    engine::SetClipboardText(theme->Text());
    SetMessage("Copied theme to clipboard");
}
void TestAssetBundle::ButtonClearTheme_OnClick() {
    theme->SetText("");
    SetMessage("Cleared theme");
}
void TestAssetBundle::ButtonApplyTheme_OnClick() {
    SetMessage(Keep(developer::kOverrideTheme, theme->Text()) ? "Apply default theme" : "Apply overrided theme");
}

// ---------------------------------------------------------------- the songs
void TestAssetBundle::ButtonCopySonglistURL_OnClick() {
    engine::SetClipboardText(songlistUrl->Text());
    SetMessage("Copied songlist url to clipboard");
}
void TestAssetBundle::ButtonClearSonglistURL_OnClick() {
    songlistUrl->SetText("");
    SetMessage("Cleared songlist url");
}
void TestAssetBundle::ButtonFillDefaultSonglistURL_OnClick() {
    songlistUrl->SetText(engine::TheSettings().Text("developer.songlist_url"));
    SetMessage("Fill default songlist url");
}
void TestAssetBundle::ButtonFillProductionSonglistURL_OnClick() {
    songlistUrl->SetText(ProductionSonglist());
    SetMessage("Fill production songlist url");
}
void TestAssetBundle::ButtonApplySonglist_OnClick() {
    SetMessage("Start applying songlist...");
    std::string url = songlistUrl->Text();
    if (IsBlank(url)) {
        Keep(kTestSonglist, "");
        url = ProductionSonglist();
    }
    loading_.End();  // an answer to an earlier one must not come after this one's
    loading_ = StartStep(LoadSonglist(ToTableUrl(std::move(url))));
}
engine::Routine TestAssetBundle::LoadSonglist(std::string url) {
    const engine::WebRequestRef request = engine::WebRequest::Get(url);
    co_await request->Send();
    if (!request->Succeeded()) co_return SetMessage(request->Error());
    try {
        const std::shared_ptr<ConfigSongData> songs = SongMetadataManager::ReadAnySongSheet(request->Text());
        if (!songs) co_return SetMessage("Parsed songlist fail");
        ConfigManager::Instance().SetConfigSongData(songs);
        Keep(kTestSonglist, url);
        SmoothSwichScene::Instance().ResetSongList();
        SetMessage("Load songlist done");
    } catch (const std::exception& error) {
        LogV2::LogException(error);
        SetMessage(error.what());
    }
}

}  // namespace game
