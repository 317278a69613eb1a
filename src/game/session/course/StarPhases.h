#pragma once
#include "game/kit/signals/Listener.h"

namespace game {

class CosmeticController;
class SliceAnim;
struct Message;

// Moves the background on with the stars, in a song without moods of its own. A theme's sliced background also follows
// the fever.
class StarPhases : public Listener {
public:
    engine::Ref<CosmeticController> cosmetics;

    void InitSliceAnim() const;

    DESCRIBED(StarPhases, cosmetics)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void SetAnimSlice(SliceAnim& anim);
    void onStarChanged(int star, bool manual) const;
    void OnFeverModeActivate(const Message& message) const;

    engine::Ref<SliceAnim> sliceAnim_;
    bool abtestFeverMode_ = false;  // the fever has the background to itself
    bool ignoreFeverMess_ = false;  // it leaves the background alone
};

}  // namespace game
