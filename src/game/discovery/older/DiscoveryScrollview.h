#pragma once
#include "engine/base/OrderedMap.h"
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"
#include "game/discovery/DiscoveryCategories.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/container/Injected.h"

namespace engine {
class ScrollView;
}  // namespace engine

namespace game {

class Container;
class FY_SongScrollView;
class LayoutDiscovery;
struct Message;

// The first page of the older discovery tab: a row for each category of the configured layout.
class DiscoveryScrollview : public engine::Component, public Injected<DiscoveryScrollview> {
public:
    engine::Ref<engine::ScrollView> bigScroll;
    engine::OrderedMap<E_DISCOVERY, engine::Ref<engine::Entity>> rowTemplates;
    engine::Ref<engine::Entity> songRow;  // the template of all other kinds

    void Construct(Container* resolver) { resolver_ = resolver; }
    void InitScrollview();  // builds the rows the first time, and fills them anew afterwards
    void ScrollToRow(E_DISCOVERY kind);
    const DiscoveryCategory* FindModel(E_DISCOVERY type) const { return FindCategory(cateModels_, type); }

    // What the player has begun comes first, then what is new to them, then what they have played through.
    static AlbumList AlbumsByProgress();
    static ArtistList ArtistsByProgress();

    DESCRIBED(DiscoveryScrollview, bigScroll, rowTemplates, songRow)

private:
    void OnCreated() override;
    void ReInit(const Message&);
    void Fill(engine::Entity& row, const DiscoveryCategory& model);
    void FillSongs(FY_SongScrollView& row, const DiscoveryCategory& model);

    Container* resolver_ = nullptr;
    engine::Ref<LayoutDiscovery> layout_;
    std::vector<DiscoveryCategory> cateModels_;
    std::vector<std::pair<DiscoveryCategory, engine::Ref<engine::Entity>>> rows_;
    MessageSubscriptions messages_;
};

}  // namespace game
