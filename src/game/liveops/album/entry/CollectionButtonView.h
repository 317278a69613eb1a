#pragma once
#include "engine/scene/Entity.h"
#include "game/assets/smart/AssetReference.h"

namespace engine {
class Button;
class Graphic;
class Image;
}  // namespace engine

namespace game {

class IArtistCollectionManager;

// One volume on the album's shelf, and how full it is.
class CollectionButtonData {
public:
    CollectionButtonData(std::string collectionSetName, IArtistCollectionManager& manager)
        : _collectionSetId(std::move(collectionSetName)), _artistCollectionDataManager(manager) {}
    const std::string& CollectionSetId() const { return _collectionSetId; }
    IArtistCollectionManager& ArtistCollectionManager() const { return _artistCollectionDataManager; }
    int CompletedArtist() const;
    int MaxArtist() const;

private:
    std::string _collectionSetId;
    IArtistCollectionManager& _artistCollectionDataManager;
};

// Leads to its volume from near. It looks locked until the player has a fragment of one of its artists.
class CollectionButtonView : public engine::Component {
public:
    engine::Ref<engine::Entity> _bookHolder;
    engine::Ref<engine::Image> _collectionImage;
    engine::Ref<engine::Entity> _redDot, _hand;
    engine::Ref<engine::Graphic> _uiEffectCover, _uiEffectContent;  // the locked look
    engine::Vec3 _scaleSelect{1}, _scaleDeSelect{1};
    engine::Ref<engine::Button> _button;
    std::map<std::string, AssetReference> _bookPrefabs;  // covers, by set

    void SetData(std::shared_ptr<CollectionButtonData> data, IArtistCollectionManager* manager);
    const std::shared_ptr<CollectionButtonData>& Data() const { return _data; }
    void SetActive(bool isActive);
    void UpdateRedDot() const;
    DESCRIBED(CollectionButtonView, _bookHolder, _collectionImage, _redDot, _hand, _uiEffectCover, _uiEffectContent,
              _scaleSelect, _scaleDeSelect, _button, _bookPrefabs)

private:
    void OnClick() { StartStep(OpenSet()); }
    void ActiveAllSelectable() const;
    engine::Routine OpenSet();
    void CheckComplete() const;
    engine::Routine UpdateView();

    IArtistCollectionManager* _manager = nullptr;
    std::shared_ptr<CollectionButtonData> _data;
    engine::Started view_;
};

}  // namespace game
