#include "game/home/list/SongCardFileSelection.h"

#include "engine/files/Settings.h"
#include "engine/ui/RectBox.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Dropdown.h"
#include "game/content/SongData.h"
#include "game/content/ZrmSDK.h"
#include "game/kit/logging/LogV2.h"
#include "game/songlists/card/SongCardUGUI.h"
#include "game/songs/zrm/ZrmHelper.h"

namespace game {

SongCardFileSelection::FileType SongCardFileSelection::GetFileType(std::string_view fileType) {
    if (fileType == "MP3" || fileType == "WMA") return FileType::AUDIO;
    return fileType == "ENCRYPTED" || fileType == "BIN" || fileType == "TOVBP4" ? FileType::LEVEL_DESIGN
                                                                                : FileType::OTHERS;
}

void SongCardFileSelection::ChooseFilesOf(const engine::Entity& card) {
    const auto pickers = card.GetAllBelow<SongCardFileSelection>();
    if (pickers.size() != 2) return;
    ZrmHelper::Instance().CurrentLevelDataContentId = pickers[0]->GetContentId(pickers[0]->dropdown->Value());
    ZrmHelper::Instance().CurrentBGMContentId = pickers[1]->GetContentId(pickers[1]->dropdown->Value());
}

std::string SongCardFileSelection::GetContentId(int index) const {
    return index >= 0 && index < std::ssize(contentIds_) ? contentIds_[index] : "";
}

void SongCardFileSelection::OnCreated() { btnSelect->clicked += {this, &SongCardFileSelection::OnBtnSelectClicked}; }

void SongCardFileSelection::OnFirstFrame() {
    engine::RectBox& box = engine::RectBox::Need(Owner());
    box.SetWidth(box.Parent()->Width() / 2 - 20);
}

void SongCardFileSelection::OnEnabled() {
    btnSelect->Owner().SetActive(true);
    dropdown->SetOptions({});
    contentIds_.clear();
}

void SongCardFileSelection::OnBtnSelectClicked() {
    const SongPtr song = songCard ? songCard->ConfigSongModel() : nullptr;
    if (!song || song->zrmID.empty()) return;
    const std::string slotId =
        fileType == FileType::OTHERS
            ? ""
            : engine::TheSettings().Text(fileType == FileType::AUDIO ? "content.slots.music" : "content.slots.chart");
    const auto list = [me = engine::Ref(*this), slotId](const SingleSongResponse& answer) {
        if (!me) return;
        std::vector<std::string> names;
        me->contentIds_.clear();
        for (const ZrmContent& content : answer.contents) {
            if (slotId.empty() || content.slot_id != slotId) continue;
            names.push_back(content.name);
            me->contentIds_.push_back(content.id);
        }
        me->dropdown->SetOptions(std::move(names));
        me->dropdown->SetSilently(0);
        me->dropdown->Open();
        me->btnSelect->Owner().SetActive(false);
    };
    ZrmSDK::Instance().GetSong(song->zrmID, [](const std::string& error) { LogV2::Log(error); }, list);
}

}  // namespace game
