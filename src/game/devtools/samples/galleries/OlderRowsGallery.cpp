#include "engine/scene/Component.h"
#include "game/discovery/DiscoveryCategories.h"
#include "game/kit/bus/MessageBus.h"
#include "game/songlists/Catalogue.h"
#include "game/songlists/older/LevelRewardInfo.h"
#include "game/songlists/older/SongItemReward.h"
#include "game/songlists/older/SongItemViewB.h"
#include "game/songlists/older/SongPack.h"
#include "game/songlists/older/SongPackPromoteView.h"
#include "game/songlists/older/SongPackUGUI.h"
#include "game/songs/packs/ConfigSongPackItem.h"
#include "game/songs/special/ConfigSpecialSong.h"

namespace game {

using namespace engine;

// Fills the scene samples/gallery-older-rows from the catalogue.
class OlderRowsGallery : public Component {
public:
    Ref<SongItemViewB> premium;
    Ref<SongItemReward> special;
    Ref<SongPackUGUI> pack;
    Ref<SongPackPromoteView> offer;
    Ref<LevelRewardInfo> reward;
    Ref<CellView> artists;
    DESCRIBED(OlderRowsGallery, premium, special, pack, offer, reward, artists)

private:
    void OnEnabled() override {
        messages_.Add(MessageBusType::fullET, {*this, [this](const Message&) { pack->OnFullET(); }});
    }
    void OnDisabled() override { messages_.Clear(); }
    void OnFirstFrame() override {
        const SongPtr song = CatalogueSongs().back()->Clone();
        song->SetTypes_S(SongTypes::RUBY);
        song->priceRuby = 40;
        song->Category = 1;
        premium->Show(song, 1);

        ConfigSpecialSongItem line;
        line.index = 2;
        line.id = song->id;
        line.name = song->songName;
        line.author = "Original by " + song->singerName;
        special->SetModel(line);

        const SongPack::Pack popular = ForSale(2);
        popular->group_pack = GROUP_PACK::POPULAR;
        pack->SetUp(popular);
        pack->GetVector3sForOnboarding();
        offer->Init(ForSale(3));
        reward->Init(5);
        const auto row = std::make_shared<DataCellListArtist>();
        row->listArtistDataItem = DiscoveryExtension::Artists();
        artists->SetData(row, 0);
        artists->Refresh();
    }

    static SongPack::Pack ForSale(std::size_t index) {
        const auto album = std::make_shared<ConfigSongPackItem>(*DiscoveryExtension::Albums().at(index));
        album->str_typeP = "DIAMOND";
        album->priceDiamond = 5;
        album->trialTime = 30;
        album->backgroundUrlspecial = album->coverimage;
        return album;
    }
    MessageSubscriptions messages_;
};

}  // namespace game
