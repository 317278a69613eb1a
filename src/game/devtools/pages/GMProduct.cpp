#include "game/devtools/pages/GMProduct.h"

#include <fmt/format.h>

#include "engine/base/json/Json.h"
#include "engine/base/math/Random.h"
#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Dropdown.h"
#include "engine/ui/widgets/Toggle.h"
#include "engine/web/HostMap.h"
#include "engine/web/WebRequest.h"
#include "game/app/GameSettingInitial.h"
#include "game/app/boot/LazyConfigLoader.h"
#include "game/assets/downloads/AssetDownloader.h"
#include "game/assets/files/FileUtilities.h"
#include "game/config/ConfigManager.h"
#include "game/devtools/panel/GMTool.h"
#include "game/home/SmoothSwichScene.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/utilities/FileUtils.h"
#include "game/songs/loading/SongMetadataManager.h"
#include "game/songs/packs/ConfigSongPack.h"
#include "game/ui/TestTexts.h"

namespace game {
namespace {

constexpr const char *kPlaceholder = "-----------select a sheet------------", *kNothing = "close",
                     *kSongs = "Append to Song list", *kTexts = "Add to main Localize";
constexpr float kStall = 15;  // seconds

std::string Red(const std::string& text) { return "<color=#FF1717>" + text + "</color>"; }
std::string BoldRed(const std::string& text) { return "<color=#FF1717><b>" + text + "</b></color>"; }
std::string Green(const std::string& what, const std::string& how) {
    return fmt::format("<color=#22FF00>{}</color> - <color=#7C9BFF>{}</color>\n", what, how);
}

// A number that no cache has seen yet keeps answers fresh.
std::string Address(const char* query) {
    return fmt::format("{}?{}={}", engine::TheSettings().Text("developer.sheets_url"), query,
                       engine::TheRandom().Int(0, 100'000'000));
}
std::string SheetAddress(const std::string& title) { return Address("v") + "&s=" + engine::EscapeUrl(title); }

bool Holds(const std::string& title, const char* kind) { return title.find(kind) != std::string::npos; }
std::string Family(const std::string& title) { return title.substr(0, title.find('_')); }

}  // namespace

void GMProduct::Log(const std::string& mess) const { message->text = Red(mess); }

void GMProduct::OnEnabled() {
    Log("Click Reset for get Sheet's list");
    ResetUIDropDown();
}
void GMProduct::ResetUIDropDown() {
    loading_.End();
    sheets->SetOptions({""});
    sheets->SetSilently(0);
    sheets->SetInteractable(false);
    action->text = kNothing;
}
void GMProduct::Load(engine::Routine loading) {
    loading_.End();
    loading_ = StartStep(std::move(loading));
}

// ---------------------------------------------------------------- the titles
void GMProduct::Check() {
    ResetUIDropDown();
    Log("Waitting for load Sheet....");
    Load(OnLoadAllSheetTitle());
}
engine::Routine GMProduct::OnLoadAllSheetTitle() {
    const engine::WebRequestRef request = engine::WebRequest::Get(Address("r"));
    co_await request->Send();
    if (!request->Succeeded()) {
        message->text = request->Error();
        co_return;
    }
    try {
        SheetData sheet;
        const engine::Problems problems = engine::ReadJson(sheet.data, request->Text());
        if (!problems.empty()) throw std::runtime_error(engine::ToText(problems));
        if (sheet.data.empty()) co_return Log("sheet list not yet!!");
        std::vector<std::string> entries = AddContentToDropdown(sheet);
        Log("select one sheet u want");
        sheets->SetOptions(std::move(entries));
        sheets->SetSilently(0);
        sheets->SetInteractable(true);
    } catch (const std::exception& error) { Log(error.what()); }
}
std::vector<std::string> GMProduct::AddContentToDropdown(const SheetData& sheet) const {
    std::vector<std::string> entries{kPlaceholder};
    if (isPack->IsOn()) {
        for (const auto& [songs, packs] : sheet.GetDataLink()) entries.push_back(songs + "+" + packs);
    } else if (isSong->IsOn() || isLocalize->IsOn()) {
        std::ranges::copy_if(sheet.data, std::back_inserter(entries), [&](const std::string& title) {
            return Holds(title, isSong->IsOn() ? "songdata" : "localize");
        });
    }
    return entries;
}
std::vector<std::pair<std::string, std::string>> GMProduct::SheetData::GetDataLink() const {
    std::vector<std::pair<std::string, std::string>> links;
    for (const std::string& songs : data) {
        if (!Holds(songs, "songdata")) continue;
        const std::size_t before = links.size();
        for (const std::string& packs : data) {
            if (Holds(packs, "songpack") && Family(packs) == Family(songs)) links.emplace_back(songs, packs);
        }
        if (links.size() > before + 1) throw std::runtime_error("There are two song packs for " + songs);
    }
    return links;
}

// ---------------------------------------------------------------- a sheet
void GMProduct::OnDropDownChange() {
    sheets->SetInteractable(false);
    action->text = kNothing;
    if (sheets->Value() == 0) return Log("Choose a sheet you want!");
    message->text = "Wait....";
    const std::string& entry = sheets->options.at(static_cast<std::size_t>(sheets->Value()));
    Load(isLocalize->IsOn() ? OnDropdownPickLocalize(entry) : OnDropdownPickSongData(entry));
}
engine::Routine GMProduct::OnDropdownPickSongData(std::string sheetName) {
    const std::vector<std::string> titles = engine::Split(sheetName, "+");
    if (titles[0].empty()) {
        message->text = "Null URL... Are you kidding me??";
        co_return;
    }
    cf_songData = nullptr;
    cf_songPack = nullptr;
    songDataText.clear();
    const std::string url = SheetAddress(titles[0]);
    const engine::WebRequestRef request = engine::WebRequest::Get(url);
    co_await request->Send();
    sheets->SetInteractable(true);
    if (!request->Succeeded()) co_return Log(request->Error());
    try {
        cf_songData = SongMetadataManager::ReadAnySongSheet(request->Text());
    } catch (const std::exception& error) { co_return Log(error.what()); }
    if (!cf_songData) {
        message->text = BoldRed("Parse config song data FAIL : \n");
        co_return;
    }
    songDataText = request->Text();
    message->text = Green("song data : url : " + url, ": OK") + " .......";
    if (titles.size() < 2) {
        action->text = kSongs;
        co_return;
    }
    message->text += "\n loading pack...";
    Load(OnDownLoadSongPack(SheetAddress(titles[1])));
}
engine::Routine GMProduct::OnDownLoadSongPack(std::string url) {
    sheets->SetInteractable(false);
    const engine::WebRequestRef request = engine::WebRequest::Get(url);
    co_await request->Send();
    sheets->SetInteractable(true);
    if (!request->Succeeded()) co_return Log(request->Error());
    auto packs = std::make_shared<ConfigSongPack>();
    const std::string fault = packs->AppendConfigFromDataForCheck(request->Text());
    if (!fault.empty() || packs->isEmpty()) {
        message->text +=
            BoldRed("Parse config song pack FAIL : \n") + Red(fault.empty() ? "null content in Sheet" : fault);
        co_return;
    }
    cf_songPack = std::move(packs);
    message->text += Green("song pack url: " + url, "ok") + " .......";
    action->text = kSongs;
}
engine::Routine GMProduct::OnDropdownPickLocalize(std::string sheetName) {
    const std::string url = SheetAddress(sheetName);
    const AssetDownloader::Result result = co_await AssetDownloader::DownloadAsset(url, kStall);
    sheets->SetInteractable(true);
    if (!result.error.empty()) co_return Log(result.error);
    LocalizationData = result.body;
    message->text = Green("Localize : url : " + url, ": OK") + " .......";
    action->text = kTexts;
}

// ---------------------------------------------------------------- in force
void GMProduct::AppendToSongList() {
    if (action->text == kNothing) return GMTool::Instance()->ClosePage();
    if (!Apply()) return;
    SmoothSwichScene::Instance().ResetSongList();
    GMTool::Instance()->Back();
}
bool GMProduct::Apply() {
    if (action->text == kTexts) {
        const bool isTable = game::LocalizationData::LoadCSV(LocalizationData);
        if (!isTable) Log("This is no table of texts");
        return isTable;
    }
    if (!cf_songData) return false;
    ConfigManager& tables = ConfigManager::Instance();
    tables.SetConfigSongData(cf_songData);
    SaveToLocal(songDataText);
    if (!isPack->IsOn()) return true;
    if (!cf_songPack) return false;
    tables.configSongPack = cf_songPack;
    return true;
}
// Where the main list of this address and version is kept. Later starts read that list from elsewhere.
void GMProduct::SaveToLocal(const std::string& songData) {
    const std::string songUrl = engine::ThePreferences().Text("GM_SONG_CONFIG");
    LogV2::Log("----> songUrl: " + songUrl);
    if (songData.empty() || songUrl.empty()) return;
    const std::string file = DownloadPath(
        LazyConfigLoader::GetLocalFileName(songUrl, GameSettingInitial::CurrentVersions().ConfigSongData_Version));
    if (FileUtilities::SaveFile(FileUtilities::EncodeData(songData), file)) LogV2::Log("----> Saved to local: " + file);
}

}  // namespace game
