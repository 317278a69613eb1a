#include "game/liveops/spin/SongSpinRepository.h"

#include "game/assets/files/GenericSaveLoad.h"
#include "game/kit/logging/LogV2.h"

namespace game {

std::shared_ptr<SongSpinModel> SongSpinRepository::Load() const {
    const std::string json = GenericSaveLoad::GetStringFromFile(DATA_KEY);
    if (json.empty()) return nullptr;
    auto data = std::make_shared<SongSpinModel>();
    if (engine::ReadJson(*data, json, engine::kReplacingJson).empty()) return data;
    LogV2::LogWarning("[SongSpin] LoadData: deserialize failed or produced null, falling back to new data.");
    return nullptr;
}

void SongSpinRepository::Save(const std::shared_ptr<SongSpinModel>& data) const {
    if (data) GenericSaveLoad::SaveObjectToFile(*data, DATA_KEY);
}

}  // namespace game
