#pragma once
#include "engine/scene/Component.h"

namespace game {

class RecordView;

// How the earlier variant of the older play shows stars and crowns: for a moment each, in a scenery that grows in an
// order of its own.
class EarlierStars : public engine::Component {
public:
    engine::Ref<RecordView> recordviewStars, recordviewCrowns;

    void ResetGame();
    void ShowRecordProgress(int stars);
    static void SetAutoPlayUI();
    DESCRIBED(EarlierStars, recordviewStars, recordviewCrowns)

private:
    engine::Routine ShowShortly(engine::Ref<RecordView> view);
};

}  // namespace game
