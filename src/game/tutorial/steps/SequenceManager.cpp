/*
 * Runs tutorial items as coroutines. Both modes share PlayInOrder: in turn, it gets the whole list
 * once; in parallel, it is started once for each item with a list of one. A counter of unfinished
 * runs lets the destructor hook report a sequence that was cut off.
 */
#include "game/kit/logging/LogV2.h"
#include "game/tutorial/steps/SequenceItemBase.h"

namespace game::sequences {

using namespace engine;

// Plays a scripted moment of a screen, made wholly of data: its items in turn, or all at once.
class SequenceManager : public Component {
public:
    std::string SequenceName;
    std::vector<Ref<SequenceItemBase>> _sequenceItems;
    bool _isParallel = false;

    void Play() {
        if (!_isParallel) return void(StartStep(PlayInOrder(_sequenceItems)));
        for (const Ref<SequenceItemBase>& item : _sequenceItems) StartStep(PlayInOrder({item}));
    }
    void TryAddSequenceItem(SequenceItemBase& item) {
        if (std::ranges::count(_sequenceItems, Ref<SequenceItemBase>(&item)) == 0) _sequenceItems.emplace_back(&item);
    }
    void TryRemoveSequenceItem(SequenceItemBase& item) { std::erase(_sequenceItems, Ref<SequenceItemBase>(&item)); }
    DESCRIBED(SequenceManager, SequenceName, _sequenceItems, _isParallel, Play)

private:
    void OnDestroyed() override {
        if (playing_ > 0) LogV2::LogError("Canceled playing sequence " + SequenceName);
    }
    // The list is taken by value, so adding or removing items does not disturb a run that has
    // begun.
    Routine PlayInOrder(std::vector<Ref<SequenceItemBase>> items) {
        ++playing_;
        try {
            for (const Ref<SequenceItemBase>& item : items) {
                if (item && item->Delay > 0) co_await Seconds(item->Delay);
                // Checked again, because the item may have been destroyed during its delay.
                if (item) co_await item->Perform();
            }
        } catch (const std::exception& error) {
            LogV2::LogError("Error playing sequence " + SequenceName + ": " + error.what(), true);
        }
        --playing_;
    }
    int playing_ = 0;
};

}  // namespace game::sequences
