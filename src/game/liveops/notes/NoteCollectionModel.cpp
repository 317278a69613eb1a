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

    if (Data.SpentCount < 0) Data.SpentCount = SpentOnThisLadder();
    const int granted = CountFilled(Data.SpentCount);
    for (int i = 0; i < granted; ++i) _mileStoneData[i]->IsCompleted = true;
    if (saved) Store();  // while this ladder is there: the next one may differ
}

void NoteCollectionModel::Save() {
    Store();
    AccountSaves::OnChanged();
}

void NoteCollectionModel::Store() {
    Data.RewardCount = CountFilled(Data.NoteCount) - CountFilled(Data.SpentCount);
    GenericSaveLoad::SaveObjectToFile(Data, SERVICE_DATA);
}

std::span<const NoteCollectionModel::Rung> NoteCollectionModel::ConfiguredMileStones() const {
    return std::span(_mileStoneData)
        .first(_mileStoneData.size() - std::min<std::size_t>(_mileStoneData.size(), _lastLoopBuffer));
}

int NoteCollectionModel::CountFilled(int notes) const {
    int filled = 0;
    for (const Rung& rung : ConfiguredMileStones()) {
        if (notes < rung->MileStone.NoteCount) break;
        notes -= rung->MileStone.NoteCount;
        ++filled;
    }
    return filled;
}

int NoteCollectionModel::SpentOnThisLadder() const {
    const auto steps = ConfiguredMileStones();
    const int granted = CountFilled(Data.NoteCount) - std::max(Data.RewardCount, 0);
    std::int64_t spent = 0;
    for (int i = 0; i < granted; ++i) spent += steps[i]->MileStone.NoteCount;
    if (granted == std::ssize(steps)) spent += std::int64_t{Data.FinalLoopCount} * steps.back()->MileStone.NoteCount;
    return static_cast<int>(std::clamp<std::int64_t>(spent, 0, std::max(Data.NoteCount, 0)));
}

const NoteCollectionMileStone& NoteCollectionModel::GetCurrentMileStone() const {
    const auto steps = ConfiguredMileStones();
    const auto open = std::ranges::find_if_not(steps, &IsCompleted);
    return (open == steps.end() ? steps.back() : *open)->MileStone;
}

int NoteCollectionModel::GetCurrentProgressCount() const { return std::max(Data.NoteCount - Data.SpentCount, 0); }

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
        Data.SpentCount += rung->MileStone.NoteCount;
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
