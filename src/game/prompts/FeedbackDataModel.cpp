#include "game/prompts/FeedbackDataModel.h"

#include "game/ui/LocalizationData.h"

namespace game {
namespace {

using LocalizationData::Get;

}  // namespace

FeedbackDataModel FeedbackDataModel::UserFeedback() { return {Get("58"), Get("59"), Get("62"), "UserFeedback"}; }

FeedbackDataModel FeedbackDataModel::SongRequest() {
    return {Get("pu_requestsong_title"), Get("pu_requestsong_subject"), Get("pu_requestsong_btn"), "SongRequest"};
}

}  // namespace game
