#include "game/charts/imported/FileBrowsePopup.h"

#include "engine/base/text/Format.h"
#include "engine/ui/UiTweens.h"
#include "engine/web/Web.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/charts/imported/AudioNoteGenerator.h"
#include "game/charts/imported/FileItem.h"
#include "game/charts/imported/LocalSong.h"
#include "game/config/abtest/AbtestController.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/states/VisualState.h"

namespace game {

using MessageType = MessagePopup::MessagePopupType;

// ---------------------------------------------------------------- coming and going
void FileBrowsePopup::OnEnableFS() {
    FileBrowser& browser = FileBrowser::Instance();
    Listen(browser, browser.OnListFileDataChanged, {this, &FileBrowsePopup::OnListChanged});
    Listen(browser, browser.OnRefreshDone, {this, &FileBrowsePopup::OnListed});
    vs->SetState(AbtestController::Instance().GetOptionAb("AB_LOCAL_SONG") == 1 ? 1 : 0);
    scanButton->SetState(0);
    if (!IsStarted) listFileItem->SetSource(this);
    if (!IsStarted || browser.listFileData.empty()) browser.GoToRoot();
    else OnListChanged(browser.listFileData);  // a folder may have gone on loading while nobody looked
    loadingListFile->SetActive(false);
    Start(ScrollToTop());
}
void FileBrowsePopup::OnDisabled() {
    SVView::OnDisabled();
    StopListening();
    FileBrowser* browser = FileBrowser::GetInstance(false);
    if (!browser) return;
    browser->OnSearchDone -= {this, &FileBrowsePopup::OnScanned};
    if (browser->IsSearching()) browser->GoToRoot();  // half of what it would have found helps nobody
}
engine::Routine FileBrowsePopup::ScrollToTop() {
    co_await engine::Seconds(0.1);
    listFileItem->View().ScrollTo(engine::Vec2(0));
}

// ---------------------------------------------------------------- the list
void FileBrowsePopup::OnListChanged(const FileBrowser::FileList& files) {
    const FileBrowser& browser = FileBrowser::Instance();
    if (!browser.IsSearching()) {
        loadingListFile->SetActive(files.empty());
        backButton->SetActive(!browser.IsRoot());
    }
    // Rows that stay are left alone: a finger may be on one.
    const std::string first = files.empty() ? "" : files.front().path;
    const bool hasGrown = files.size() >= shown_ && first == firstShown_;
    firstShown_ = first;
    shown_ = files.size();
    if (hasGrown) listFileItem->Resize();
    else listFileItem->Reload();
}
int FileBrowsePopup::CountCells(engine::VirtualList&) {
    return static_cast<int>(FileBrowser::Instance().listFileData.size());
}
engine::ListCell* FileBrowsePopup::FillCell(engine::VirtualList& list, int index) {
    const FileBrowser::FileList& files = FileBrowser::Instance().listFileData;
    if (index >= static_cast<int>(files.size())) return nullptr;  // another folder is being read
    engine::ListCell& cell = list.Take();
    FileItem& item = *cell.Owner().Get<FileItem>();
    if (cell.IsNew()) item.OnClicked += {this, &FileBrowsePopup::OnFileClick};
    item.Show(files[static_cast<std::size_t>(index)]);
    return &cell;
}

// ---------------------------------------------------------------- buttons
void FileBrowsePopup::OnHomeClick() {
    scanButton->SetState(0);
    FileBrowser::Instance().GoToRoot();
}
void FileBrowsePopup::OnBackClick() {
    if (!FileBrowser::Instance().IsRoot()) return FileBrowser::Instance().OnUpButtonPressed();
    loadingListFile->SetActive(false);
    backButton->SetActive(false);
}
void FileBrowsePopup::OnScanClick() {
    FileBrowser& browser = FileBrowser::Instance();
    backButton->SetActive(false);
    if (browser.IsSearching()) {
        browser.StopSearchFiles();
        OnScanned();
    } else {
        loadingListFile->SetActive(false);
        scanButton->SetState(1);
        browser.StartSearch({this, &FileBrowsePopup::OnScanned});
    }
}
void FileBrowsePopup::OnScanned() {
    scanButton->SetState(0);
    if (FileBrowser::Instance().listFileData.empty()) FileBrowser::Instance().GoToRoot();
}

// ---------------------------------------------------------------- bringing a song along
void FileBrowsePopup::OnFileClick(const FileItem& item) {
    FileBrowser::Instance().StopSearchFiles();
    scanButton->SetState(0);
    const std::string& file = item.itemData.path;
    const std::string path = file.starts_with("file://") ? file : "file://" + file;
    engine::TheWeb().hosts.AllowFile(path.substr(std::string_view("file://").size()));

    MessagePopup::MessagePopupData message;
    if (LocalSong::IsExist(path)) {
        message.type = MessageType::Ok;
        message.title = LocalizationData::Get("325");
        message.content = LocalizationData::Get("791");
        Tell(message);
        return;
    }
    AnalyticsHelper::LogAnalyticDic("UploadLocalContent_popupimport_show", {});
    message.type = MessageType::Import;
    message.title = LocalizationData::Get("786");
    message.content = item.itemData.name;
    const auto isWanted = std::make_shared<bool>(false);
    message.OnYes = [isWanted] {
        AnalyticsHelper::LogAnalyticDic("UploadLocalContent_popupimport_yes", {});
        *isWanted = true;
    };
    message.OnNo = [] { AnalyticsHelper::LogAnalyticDic("UploadLocalContent_popupimport_no", {}); };
    // The question has to be gone before another message can come.
    message.OnHideComplete = {*this, [this, isWanted, path] {
                                  if (*isWanted) Import(path);
                              }};
    Tell(message);
}

engine::Task<> FileBrowsePopup::Import(std::string path) {
    loading->Owner().SetActive(true);
    loading->alpha = 0;
    FadeTo(*loading, 1, 0.25);
    std::string problem;
    try {
        co_await AudioNoteGenerator::CreateNoteData(path);
    } catch (const engine::Cancelled&) { throw; } catch (const std::exception& error) {
        problem = error.what();
    }

    if (problem.empty()) {
        LocalSong::AddLocalSong(path);
        const int quantity = static_cast<int>(LocalSong::LocalSongPackData().songDataItems.size());
        AnalyticsHelper::LogNormalAnalytic("UploadLocalContent_import_success", "quantity", quantity);
        HideLoading();
        OnClose();
        co_return;
    }
    engine::LogWarning(problem);
    AnalyticsHelper::LogAnalyticDic("UploadLocalContent_import_fail", {});
    MessagePopup::MessagePopupData message;
    message.type = MessageType::Ok;
    message.title = LocalizationData::Get("787");
    message.content = engine::Format(LocalizationData::Get("788"), std::filesystem::path(path).stem().string());
    message.OnClose = {this, &FileBrowsePopup::HideLoading};
    if (co_await Tell(message) == PopupAnswer::Refused) HideLoading();
}
void FileBrowsePopup::HideLoading() { loading->Owner().SetActive(false); }

engine::Task<PopupAnswer> FileBrowsePopup::Tell(const MessagePopup::MessagePopupData& message) {
    return SV_Root::Instance().LoadPopup(PopupID::MessagePopup, message, false);
}

}  // namespace game
