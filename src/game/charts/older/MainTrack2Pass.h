#pragma once
#include "game/charts/ChartRules.h"
#include "game/charts/older/NotePass.h"

namespace game::midi {

class MainTrack2Pass : public NotePass {
public:
    MainTrack2Pass(NoteList& notes, float tickPerTile, const ChartRules& rules);

private:
    void MergeGroups() override;
    bool MergeStrong();
    bool MergeFlick();
    bool MergeSpam();

    // The next three notes, when each of them belongs to the current one.
    template <class F>
    std::span<const NotePtr> Followers(F belongs) const;
    bool Cover(std::span<const NotePtr> followers, NoteDataType type);
    bool Thin(std::span<const NotePtr> followers);

    const NoteData* Place(const NotePtr& note) override;
    void MakeChains(const NotePtr& note);
    // True when the note is only a mark and leaves the chart.
    bool Support(const NotePtr& note, int end);

    const ChartRules& rules_;
};

}  // namespace game::midi
