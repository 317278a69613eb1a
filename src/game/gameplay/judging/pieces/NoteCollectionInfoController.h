#pragma once
#include "engine/scene/Component.h"

namespace game {

class NoteCollectionInfoItem;

// Shows a NoteCollectionInfoItem for each round.
class NoteCollectionInfoController : public engine::Component {
public:
    engine::Ref<NoteCollectionInfoItem> _infoItemPrefab;
    void SetData(int noteCount, bool canWatchAd);
    DESCRIBED(NoteCollectionInfoController, _infoItemPrefab)

private:
    void OnCreated() override;
};

}  // namespace game
