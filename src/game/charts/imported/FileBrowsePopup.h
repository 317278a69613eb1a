#pragma once
#include "engine/ui/list/VirtualList.h"
#include "game/charts/imported/FileBrowser.h"
#include "game/kit/signals/Listening.h"
#include "game/ui/popups/MessagePopup.h"
#include "game/ui/views/SV_Root.h"

namespace game {

class FileItem;

// Where players look for songs of their own and bring one along.
class FileBrowsePopup : public SVView, public engine::IListSource, protected Listening {
public:
    engine::Ref<engine::VirtualList> listFileItem;
    engine::Ref<engine::Entity> loadingListFile;  // while nothing is listed yet
    engine::Ref<engine::Entity> backButton;
    engine::Ref<VisualState> scanButton;       // 1: it looks for songs by itself
    engine::Ref<VisualState> vs;               // 1: for players of the first group of the test
    engine::Ref<engine::CanvasGroup> loading;  // covers all while a song is brought along

    void OnHomeClick();
    void OnBackClick();
    void OnScanClick();

    void OnEnableFS() override;
    int CountCells(engine::VirtualList& list) override;
    engine::ListCell* FillCell(engine::VirtualList& list, int index) override;
    void OnKeyBack() override { OnClose(); }
    DESCRIBED(FileBrowsePopup, listFileItem, loadingListFile, backButton, scanButton, vs, loading, OnHomeClick,
              OnBackClick, OnScanClick)

private:
    void OnDisabled() override;
    void OnListChanged(const FileBrowser::FileList& files);
    void OnListed() { loadingListFile->SetActive(false); }
    void OnScanned();
    void OnFileClick(const FileItem& item);
    engine::Routine ScrollToTop();
    engine::Task<> Import(std::string path);
    static engine::Task<PopupAnswer> Tell(const MessagePopup::MessagePopupData& message);
    void HideLoading();

    std::string firstShown_;
    std::size_t shown_ = 0;
};

}  // namespace game
