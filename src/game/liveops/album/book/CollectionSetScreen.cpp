/*
 * Shows a set's title and progress, with one row below for each of its artists. OnSet takes the
 * set and its artists from the popup data and the live counts from the manager, clears the rows of
 * the former call, and lets ShowArtist copy and fill the new ones. The template row has to hold
 * the children "Name" and "Sticker" and the components that ShowArtist asks for, as these are used
 * directly.
 */
#include "engine/base/text/Format.h"
#include "engine/scene/World.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/Style.h"
#include "engine/ui/widgets/ProgressBar.h"
#include "game/liveops/album/IArtistCollectionManager.h"
#include "game/liveops/album/book/ArtistSticker.h"
#include "game/liveops/album/book/CollectionVolume.h"
#include "game/liveops/album/entry/CollectionPopupData.h"
#include "game/liveops/album/pack/ArtistFragmentUI.h"
#include "game/songs/SongTitle.h"
#include "game/ui/views/SVView.h"

namespace game {

// Lists how many fragments the player has of each artist of a set, which the album's pages do not show.
class CollectionSetScreen : public SVView {
public:
    engine::Ref<CollectionVolume> _volume;
    engine::Ref<engine::Label> _title, _progressText;
    engine::Ref<engine::ProgressBar> _progress;
    engine::Ref<engine::Entity> _row;  // is copied for each artist

    void OnSet(const engine::Any& given) override {
        SVView::OnSet(given);
        const auto* data = given.Find<CollectionSetPopupData>();
        if (!data || !data->Manager) return;
        const std::string& set = data->CollectionSetData.CollectionConfig.CollectionSetId;
        const auto& artists = data->CollectionSetData.ArtistFragmentConfigs;
        _volume->Show(set);
        _title->text = data->CollectionSetData.CollectionConfig.Title();
        const int complete = data->Manager->GetNumberCompleteStickerInSet(set);
        _progressText->text = engine::Format("{0}/{1}", complete, static_cast<int>(artists.size()));
        // 3 of 8 gives 0.375; a set without artists gives 0 instead of a division by zero.
        _progress->Set(artists.empty() ? 0 : static_cast<float>(complete) / static_cast<float>(artists.size()));
        // The exchange empties rows_ first, so it holds no reference to a destroyed row.
        for (const auto& row : std::exchange(rows_, {})) engine::Destroy(*row);
        _row->SetActive(false);
        for (const ArtistFragmentConfig& artist : artists) ShowArtist(artist, *data->Manager);
    }
    void OnKeyBack() override { OnClose(); }
    DESCRIBED(CollectionSetScreen, _volume, _title, _progressText, _progress, _row)

private:
    void ShowArtist(const ArtistFragmentConfig& artist, IArtistCollectionManager& manager) {
        // The copy goes beside the template, under the same parent, and is switched on because the
        // template is off.
        engine::Entity& row = engine::Copy(*_row, _row->Parent());
        rows_.emplace_back(&row);
        row.SetActive(true);
        const bool isComplete = manager.IsArtistEnough(artist.ArtistId);
        row.Find("Name")->Get<engine::Label>()->text = ArtistNamed(artist.ArtistName);
        row.Find("Name")->Get<engine::Label>()->color = engine::TheStyle().GetColor(isComplete ? "text" : "soft");
        row.Find("Sticker")->Get<engine::CanvasGroup>()->alpha = isComplete ? 1 : 0.55f;
        // The row has its own name label, so the sticker gets no name.
        row.Find("Sticker")->Get<ArtistSticker>()->Show(artist.CollectionSetId, "");
        auto* fragments = row.Get<ArtistFragmentUI>();
        fragments->SetManager(&manager);
        fragments->SetFragmentImage(artist.ArtistId);
        const auto needed = static_cast<float>(artist.FragmentNumber);
        // Caps the count at what is needed: 7 fragments of 5 show as 5 of 5.
        fragments->UpdateProgressSlider(std::min(manager.GetOwnArtistFragmentNumber(artist.ArtistId), needed), needed);
    }
    std::vector<engine::Ref<engine::Entity>> rows_;
};

}  // namespace game
