#pragma once

namespace engine {
class Image;
}

namespace game {

// Downloads the picture of a social account into an image, which stays as it is when none comes. The address is the
// setting social.pictures.
void ShowSocialPicture(engine::Image& image, const std::string& accountId);

}  // namespace game
