/*
 * Declares an album page that can be refilled with another set, on the left or the right side of
 * the book. Give it the manager and the bus first, then SetConfig, which chooses the side and lays
 * out the stickers.
 */
#pragma once
#include "game/liveops/album/tables/ArtistStickerParser.h"

namespace engine {
class Image;
class Label;
class RectBox;
class Sprite;
}  // namespace engine

namespace game {

class CollectionArtistUI;
class CollectionRewardUI;
class IArtistCollectionManager;
class SignalBus;

// A page of the album: the chart of one set, with a place for each of its artists.
class CollectionBook : public engine::Component {
public:
    engine::Ref<engine::Sprite> _leftPage, _rightPage;
    engine::Ref<engine::Image> _background;
    engine::Ref<engine::Label> _setName;
    engine::Vec2 _leftName{0}, _rightName{0};  // its places
    engine::Ref<CollectionRewardUI> _reward;
    engine::Vec2 _leftReward{0}, _rightReward{0};
    // Stays hidden; the slots are copies of it.
    engine::Ref<CollectionArtistUI> _artistTemplate;

    void SetManagerAndSignalBus(IArtistCollectionManager* manager, SignalBus* signalBus);
    void SetConfig(const CollectionBookConfig& config);
    game::BookDirection BookDirection() const { return direction_; }
    const std::string& ArtistCollectionSetId() const { return setId_; }
    DESCRIBED(CollectionBook, _leftPage, _rightPage, _background, _setName, _leftName, _rightName, _reward, _leftReward,
              _rightReward, _artistTemplate)

private:
    void OnCreated() override;
    void LayOutStickers(const std::vector<ArtistStickerUIConfig>& stickers);

    IArtistCollectionManager* _manager = nullptr;
    SignalBus* _signalBus = nullptr;
    game::BookDirection direction_ = game::BookDirection::Left;
    // This word stands until the first SetConfig.
    std::string setId_ = "None";
    // Grows to the largest sticker count laid out so far; surplus slots are hidden, not destroyed.
    std::vector<engine::Ref<CollectionArtistUI>> slots_;
};

}  // namespace game
