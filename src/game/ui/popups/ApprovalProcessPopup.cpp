#include "game/ui/popups/ApprovalProcessPopup.h"

#include "engine/base/text/Text.h"
#include "engine/time/Clock.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Dropdown.h"
#include "game/content/ZrmSDK.h"
#include "game/kit/logging/LogV2.h"
#include "game/ui/LocalizationData.h"

namespace game {

void ApprovalProcessPopup::OnSet(const engine::Any& given) {
    ApprovalProcessData asked = given.Or(ApprovalProcessData());
    asked.previewSlotId = asked.coverImageSlotId = "";
    Request(std::move(asked));
}

void ApprovalProcessPopup::Request(ApprovalProcessData asked) {
    asked_ = std::move(asked);
    _drdSelectPreview->Owner().Parent()->SetActive(!asked_.previewSlotId.empty());
    _drdSelectCoverImage->Owner().Parent()->SetActive(!asked_.coverImageSlotId.empty());
    ShowSong({});
    _txtZrmId->SetText(asked_.songId.empty() ? LocalizationData::Get("approval.unknown") : asked_.songId);
    _txtError->SetText("");
    _txtLoading->Owner().SetActive(!asked_.songId.empty());
    if (asked_.songId.empty()) return;
    const auto isWanted = [self = engine::Ref(this), id = asked_.songId] { return self && self->asked_.songId == id; };
    ZrmSDK::Instance().GetSong(
        asked_.songId,
        [this, isWanted](const std::string& error) {
            LogV2::Log(error);
            if (!isWanted()) return;
            _txtError->SetText(error);
            _txtLoading->Owner().SetActive(false);
        },
        [this, isWanted](const SingleSongResponse& song) {
            if (isWanted()) ShowSong(song);
        });
}

void ApprovalProcessPopup::OnFrame() {
    _txtLoading->SetAlpha(static_cast<float>(1 - std::abs(std::fmod(engine::TheClock().unscaledTime, 2) - 1)));
}

void ApprovalProcessPopup::ShowSong(const SingleSongResponse& song) {
    std::vector<std::string> artists;
    for (const ZrmArtist& artist : song.artists) artists.push_back(artist.name);
    _txtSongName->SetText(song.name);
    _txtArtist->SetText(engine::Join(artists, ", "));
    _txtLoading->Owner().SetActive(false);
    allContents.clear();
    for (const ZrmContent& content : song.contents) allContents[content.slot_id].push_back(content.id);
    const auto list = [&](engine::Dropdown& choice, const std::string& slot) {
        std::vector<std::string> names;
        for (const ZrmContent& content : song.contents) {
            if (!slot.empty() && content.slot_id == slot) names.push_back(content.name);
        }
        choice.SetOptions(std::move(names));
        choice.SetSilently(0);
    };
    list(*_drdSelectMp3, asked_.mp3SlotId);
    list(*_drdSelectLevelDesign, asked_.levelDesignSlotId);
    list(*_drdSelectPreview, asked_.previewSlotId);
    list(*_drdSelectCoverImage, asked_.coverImageSlotId);
}

std::string ApprovalProcessPopup::GetContentId(const std::string& slotId, int index) const {
    const auto slot = allContents.find(slotId);
    if (slot == allContents.end() || index < 0 || index >= std::ssize(slot->second)) return {};
    return slot->second[static_cast<std::size_t>(index)];
}

void ApprovalProcessPopup::OnPlayClicked() {
    if (const auto play = std::exchange(asked_.onBtnPlayClicked, nullptr)) {
        play(GetContentId(asked_.mp3SlotId, _drdSelectMp3->Value()),
             GetContentId(asked_.levelDesignSlotId, _drdSelectLevelDesign->Value()));
    }
    OnClose();
}

}  // namespace game
