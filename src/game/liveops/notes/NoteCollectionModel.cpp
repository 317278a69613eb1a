#include "game/liveops/notes/NoteCollectionModel.h"

#include "game/assets/files/GenericSaveLoad.h"
#include "game/player/records/AccountSaves.h"

namespace game {

static bool IsCompleted(const NoteCollectionModel::Rung& rung) { return rung->IsCompleted; }

void NoteCollectionModel::Load(const NoteCollectionConfig& config) {
    const auto saved = GenericSaveLoad::LoadSavedObject<NoteCollectionData>(SERVICE_DATA);
    Data = saved ? *saved : NoteCollectionData();

    _mileStoneData.clear();
    for (const NoteCollectionMileStone& step : config.MileStones) {
        // One that takes no notes would be paid for ever.
        if (step.NoteCount > 0) _mileStoneData.push_back(std::make_shared<MileStoneData>(MileStoneData{false, step}));
    }
    if (_mileStoneData.empty()) throw std::runtime_error("the note collection has no milestones");
    std::ranges::stable_sort(_mileStoneData, {}, [](const Rung& rung) { return rung->MileStone.NoteCount; });
    const Rung repeated = std::make_shared<MileStoneData>(*_mileStoneData.back());
    _mileStoneData.insert(_mileStoneData.end(), _lastLoopBuffer, repeated);

    const int granted = CountReached() - std::max(Data.RewardCount, 0);
    for (int i = 0; i < granted; ++i) _mileStoneData[i]->IsCompleted = true;
}

void NoteCollectionModel::Save() {
    const auto granted = std::ranges::count_if(ConfiguredMileStones(), &IsCompleted);
    Data.RewardCount = std::max(CountReached() - static_cast<int>(granted), 0);
    GenericSaveLoad::SaveObjectToFile(Data, SERVICE_DATA);
    AccountSaves::OnChanged();
}

std::span<const NoteCollectionModel::Rung> NoteCollectionModel::ConfiguredMileStones() const {
    return std::span(_mileStoneData)
        .first(_mileStoneData.size() - std::min<std::size_t>(_mileStoneData.size(), _lastLoopBuffer));
}

int NoteCollectionModel::CountReached() const {
    int reached = 0, remaining = Data.NoteCount;
    for (const Rung& rung : ConfiguredMileStones()) {
        if (remaining < rung->MileStone.NoteCount) break;
        remaining -= rung->MileStone.NoteCount;
        ++reached;
    }
    return reached;
}

const NoteCollectionMileStone& NoteCollectionModel::GetCurrentMileStone() const {
    const auto steps = ConfiguredMileStones();
    const auto open = std::ranges::find_if_not(steps, &IsCompleted);
    return (open == steps.end() ? steps.back() : *open)->MileStone;
}

int NoteCollectionModel::GetCurrentProgressCount() const {
    std::int64_t progress = Data.NoteCount;
    for (const Rung& rung : ConfiguredMileStones()) {
        if (rung->IsCompleted) progress -= rung->MileStone.NoteCount;
    }
    if (IsAllMileStoneCompleted())
        progress -= std::int64_t{Data.FinalLoopCount} * ConfiguredMileStones().back()->MileStone.NoteCount;
    return static_cast<int>(std::max<std::int64_t>(progress, std::numeric_limits<int>::min()));
}

bool NoteCollectionModel::IsAllMileStoneCompleted() const {
    return std::ranges::all_of(ConfiguredMileStones(), &IsCompleted);
}

std::vector<NoteCollectionModel::Rung> NoteCollectionModel::Take(bool onlyOne) {
    std::vector<Rung> open, granted;
    std::ranges::copy_if(_mileStoneData, std::back_inserter(open), std::not_fn(&IsCompleted));
    int progress = GetCurrentProgressCount();
    for (const Rung& rung : open) {
        if (progress < rung->MileStone.NoteCount) continue;
        if (IsAllMileStoneCompleted()) ++Data.FinalLoopCount;
        else rung->IsCompleted = true;
        granted.push_back(rung);
        if (onlyOne) break;
        progress -= rung->MileStone.NoteCount;
    }
    return granted;
}

int NoteCollectionModel::GetTotalMilestoneCompleted() const {
    return static_cast<int>(std::ranges::count_if(ConfiguredMileStones(), &IsCompleted)) + Data.FinalLoopCount;
}

}  // namespace game
