#include "game/devtools/panel/play/GMCreative.h"

#include <fmt/format.h>

#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "engine/draw/Texture.h"
#include "engine/files/Settings.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Dropdown.h"
#include "engine/web/WebRequest.h"
#include "game/assets/downloads/ResourceLoaderManager.h"
#include "game/config/tables/SheetColumns.h"
#include "game/kit/logging/LogV2.h"
#include "game/ui/helpers/UriExtensions.h"
#include "game/ui/images/ImageFactory.h"

namespace game {
namespace {

constexpr const char* kNone = "N/A";

void Read(int& number, const std::string& cell) { number = engine::ParseNumber<int>(cell).value_or(0); }
void Read(bool& flag, const std::string& cell) { flag = engine::ParseNumber<int>(cell).value_or(0) != 0; }
void Read(std::string& text, const std::string& cell) { text = cell.empty() ? kNone : cell; }

CreativeThemeChangeEventData NoLook() {
    CreativeThemeChangeEventData none;
    none.enableChorusMoodChange = none.enableMoodChangeTransitionFX = false;
    return none;
}

}  // namespace

GMCreativeDataItem GMCreativeDataItem::ReadData(std::string_view line) {
    GMCreativeDataItem item;
    const auto columns =
        std::tie(item.themeid, item.themeName, item.background_0, item.background_1, item.background_2,
                 item.background_3, item.background_4, item.enableMoodChangeTransitionFX, item.enableChorusMoodChange,
                 item.tileDefault, item.longtileDefault, item.longTileHoldEffectSprite, item.sliderTilecolor);
    SheetCells cells = SplitCells(line);
    if (!cells.empty() && cells.back().empty()) cells.pop_back();  // no cell follows the last tab
    for (std::size_t i = std::tuple_size_v<decltype(columns)>; i < cells.size(); ++i) {
        LogV2::LogError("not valid data column!!!", true);
    }
    cells.resize(std::tuple_size_v<decltype(columns)>);
    std::apply([&, i = std::size_t(0)](auto&... column) mutable { (Read(column, std::string(cells[i++])), ...); },
               columns);
    if (item.themeName == kNone) item.themeName.clear();
    return item;
}

void GMCreative::OnCreated() {
    look_ = NoLook();
    messages_.Add(MessageBusType::TileSpawnEvent, {this, &GMCreative::OnTileSpawnEvent});
    ReloadCreativeData();
}

// ---------------------------------------------------------------- the sheet
void GMCreative::ReloadCreativeData() {
    themes->SetOptions({"None"});
    themes->SetSilently(0);
    message->text = "Loading";
    loading_.End();
    loading_ = StartStep(DownloadLoadGMCreativeData(engine::TheSettings().Text("developer.looks_url")));
}
engine::Routine GMCreative::DownloadLoadGMCreativeData(std::string url) {
    constexpr int kRowsPerFrame = 65;
    try {
        std::string type;
        url = UriExtensions::ProcessURL(url, type);
    } catch (const std::exception&) { co_return Fail("No address: developer.looks_url"); }
    const engine::WebRequestRef sheet = engine::WebRequest::Get(url);
    co_await sheet->Send();
    if (!sheet->Succeeded()) { co_return Fail("Load data error:\n" + url); }
    std::vector<GMCreativeDataItem> rows;
    std::vector<std::string> lines = engine::Split(engine::Replace(sheet->Text(), "\r", "\n"), "\n");
    std::erase(lines, "");
    for (std::size_t i = 1; i < lines.size(); ++i) {
        rows.push_back(GMCreativeDataItem::ReadData(lines[i]));
        if (i % kRowsPerFrame == 0) co_await engine::NextFrame();
    }
    if (rows.empty()) { co_return Fail("Data invalid:\n" + url); }
    creativeData = std::move(rows);
    std::vector<std::string> names{"None"};
    for (const GMCreativeDataItem& item : creativeData) {
        names.push_back(fmt::format("{} - {}", item.themeid, item.themeName));
    }
    themes->SetOptions(std::move(names));
    message->text = fmt::format("{} looks", creativeData.size());
    const auto chosen = std::ranges::find(creativeData, currentCreativeThemeId, &GMCreativeDataItem::themeid);
    if (chosen == creativeData.end()) OnCreativeOptionValueChange(0);
    else themes->SetSilently(static_cast<int>(chosen - creativeData.begin()) + 1);
}
// Takes the look off that is on, as the list cannot offer it any more.
void GMCreative::Fail(const std::string& why) {
    message->text = why;
    OnCreativeOptionValueChange(0);
}

// ---------------------------------------------------------------- a look
void GMCreative::OnCreativeOptionValueChange(int index) {
    currentCreativeThemeId = index > 0 ? creativeData.at(static_cast<std::size_t>(index - 1)).themeid : -1;
    if (index != 0) return;
    look_ = NoLook();
    ++applied_;  // pictures that are still on their way come too late
}
void GMCreative::ApplyCreativeTheme() {
    const auto look = std::ranges::find(creativeData, currentCreativeThemeId, &GMCreativeDataItem::themeid);
    if (currentCreativeThemeId == -1 || look == creativeData.end()) return;
    look_ = NoLook();
    DownloadCreativeAsset(*look);
}
void GMCreative::DownloadCreativeAsset(const GMCreativeDataItem& look) {
    using Look = CreativeThemeChangeEventData;
    constexpr engine::Vec2 kFoot{0.5f, 0};
    ++applied_;
    look_.enableMoodChangeTransitionFX = look.enableMoodChangeTransitionFX;
    look_.enableChorusMoodChange = look.enableChorusMoodChange;
    if (look.sliderTilecolor != kNone) look_.sliderTileColor = engine::Split(look.sliderTilecolor, ";");
    const Picture pictures[] = {{look.tileDefault, &Look::tileShortSprite, kFoot},
                                {look.tileDefault, &Look::tileStartSprite},
                                {look.longtileDefault, &Look::tileLongSprite, kFoot},
                                {look.longTileHoldEffectSprite, &Look::tileLongHoldEffectSprite, kFoot, {0, 0, 0, 175}},
                                {look.background_0, &Look::background_0},
                                {look.background_1, &Look::background_1},
                                {look.background_2, &Look::background_2},
                                {look.background_3, &Look::background_3},
                                {look.background_4, &Look::background_4}};
    for (const Picture& picture : pictures) {
        if (picture.url != kNone) StartStep(Download(picture, applied_));
    }
}
engine::Routine GMCreative::Download(Picture picture, int apply) {
    const engine::Ref<engine::Texture> texture =
        co_await ResourceLoaderManager::Instance().DownLoadTexture(picture.url);
    if (apply != applied_) co_return;
    if (!texture) {
        message->text = "Not there:\n" + picture.url;
        co_return;
    }
    look_.*picture.field = ImageFactory::CreateSprite(*texture, picture.pivot, picture.border);
    Announce();
}
void GMCreative::OnTileSpawnEvent(const Message&) {
    if (currentCreativeThemeId != -1) Announce();
}
void GMCreative::Announce() const { MessageBus::Announce({MessageBusType::CreativeThemeChange, look_}); }

}  // namespace game
