#include "game/config/abtest/AbtestController.h"

namespace game {

const AbTestModel* AbtestController::GetModelAb(std::string_view name) const {
    const auto found = std::ranges::find(listAllAbtestModel, name, &AbTestModel::abName);
    return found == listAllAbtestModel.end() ? nullptr : &*found;
}

int AbtestController::GetOptionAb(std::string_view name) const {
    const AbTestModel* test = GetModelAb(name);
    return test ? test->focusOp : -1;
}

std::string AbtestController::GetDataOptionAb(std::string_view name) const {
    const AbTestModel* test = GetModelAb(name);
    if (!test || test->focusOp < 0 || static_cast<std::size_t>(test->focusOp) >= test->listData.size()) return {};
    return test->listData[static_cast<std::size_t>(test->focusOp)];
}

}  // namespace game
