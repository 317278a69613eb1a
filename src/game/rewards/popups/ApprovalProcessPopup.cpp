#include "game/rewards/popups/ApprovalProcessPopup.h"

#include "engine/base/text/Text.h"
#include "engine/time/Clock.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Dropdown.h"
#include "game/content/ZrmSDK.h"
#include "game/kit/logging/LogV2.h"
#include "game/ui/LocalizationData.h"

namespace game {

void ApprovalProcessPopup::OnSet(const engine::Any& given) {
    asked_ = given.Or(ApprovalProcessData());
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
    const auto list = [&](engine::Dropdown& choice, std::vector<std::string>& ids, const std::string& slot) {
        std::vector<std::string> names;
        ids.clear();
        for (const ZrmContent& content : song.contents) {
            if (content.slot_id != slot) continue;
            ids.push_back(content.id);
            names.push_back(content.name);
        }
        choice.SetOptions(std::move(names));
        choice.SetSilently(0);
    };
    list(*_drdSelectMp3, musicIds_, asked_.mp3SlotId);
    list(*_drdSelectLevelDesign, chartIds_, asked_.levelDesignSlotId);
}

void ApprovalProcessPopup::OnPlayClicked() {
    const auto chosen = [](const engine::Dropdown& choice, const std::vector<std::string>& ids) {
        const auto index = static_cast<std::size_t>(choice.Value());
        return index < ids.size() ? ids[index] : "";
    };
    if (const auto play = std::exchange(asked_.onBtnPlayClicked, nullptr)) play(chosen(*_drdSelectMp3, musicIds_), chosen(*_drdSelectLevelDesign, chartIds_));
    OnClose();
}

}  // namespace game
