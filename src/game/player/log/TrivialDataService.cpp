#include "game/player/log/TrivialDataService.h"

#include "game/assets/files/FileUtilities.h"

namespace game {
namespace {

constexpr const char* kFile = "trivial";  // plain JSON

}  // namespace

TrivialDataModel& TrivialDataService::Data() {
    if (data_) return *data_;
    const std::optional<std::string> json = FileUtilities::LoadFile(kFile);
    if (json) data_ = FileUtilities::JsonDeserialize<TrivialDataModel>(*json);
    if (!data_) {
        data_ = std::make_shared<TrivialDataModel>();
        needSave_ = true;
    }
    return *data_;
}

void TrivialDataService::Save() {
    if (needSave_) FileUtilities::SaveFile(FileUtilities::JsonSerialize(Data()), kFile);
}

}  // namespace game
