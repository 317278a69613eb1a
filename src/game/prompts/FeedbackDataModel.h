#pragma once
#include "engine/base/Prelude.h"

namespace game {

// The data of the feedback popup (Scenes::FeedbackPopup).
struct FeedbackDataModel {
    static FeedbackDataModel UserFeedback();
    static FeedbackDataModel SongRequest();

    std::string title, subtitle, buttonLabel;
    std::string type;  // "UserFeedback" or "SongRequest"
    int ratingStar = 0;
};

}  // namespace game
