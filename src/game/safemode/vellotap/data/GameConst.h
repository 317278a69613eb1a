#pragma once

namespace game::vellotap {

// Names of what analytics would be told. Unused in the game.
struct GameConst {
    static constexpr const char* ADS_IMG_REQUEST = "fullads_img_request";
    static constexpr const char* ADS_IMG_REQUEST_FAILED = "fullads_img_request_failed";
    static constexpr const char* ADS_IMG_SHOW_NOTREADY = "fullads_img_show_notready";
    static constexpr const char* ADS_IMG_REQUEST_SUCCESS = "fullads_img_request_success";
    static constexpr const char* ADS_IMG_BEGIN_SHOW = "fullads_img_show";
    static constexpr const char* ADS_IMG_FINISH = "fullads_img_finish";
    static constexpr const char* ADS_IMG_CLICK = "fullads_img_click";
    static constexpr const char* ADS_IMG_SHOW_FAILED = "fullads_img_show_failed";
    static constexpr const char* IS_NEW_USER = "is_new_user";
};

}  // namespace game::vellotap
