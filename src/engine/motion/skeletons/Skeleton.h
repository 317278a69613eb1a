#pragma once
#include "engine/base/events/Event.h"
#include "engine/motion/skeletons/SkeletonData.h"
#include "engine/scene/Component.h"

namespace engine {

class BoundClip;
class Image;
struct BoneSlot;
class Clock;

// Shows a figure and plays its clips, in the world or on a canvas. Its bones are objects below its own, so that others
// can hang something on them.
class Skeleton final : public Component {
public:
    ~Skeleton() override;
    Ref<SkeletonData> Data() const { return data_; }
    void SetData(Ref<SkeletonData> data);  // another figure, in its first pose
    std::string clip;                      // played whenever its object becomes active
    bool loops = true;                     // whether `clip` plays over and over
    float speed = 1;
    Color color;  // of all of it
    int sortingOrder = 0;

    void Play(const std::string& name, bool loop = false);  // from its start
    void Then(const std::string& name, bool loop = false);  // once the one that plays has ended, or its round has
    const std::string& Playing() const { return playing_; }
    Entity* Find(std::string_view name) const;  // a bone or slot

    Event<const std::string&> marked;  // by clips: "Mark(step)"
    Event<const std::string&> ended;   // a clip, each of its rounds when it loops
    void Mark(std::string name) { marked(name); }

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    DESCRIBED(Skeleton, (Data, Sets(&Skeleton::SetData), "data"), clip, loops, speed, color, sortingOrder, marked,
              ended, Mark, Play, (built_, Mark::LeftOut), (bones_, Mark::LeftOut), (slots_, Mark::LeftOut))

private:
    template <class T>
    friend class Movers;
    struct Next {
        std::string name;
        bool loop;
    };
    void Step(const Clock& clock);
    void Build();
    void Pose();  // puts all bones back to where they are without any clip
    void Show();
    void Carry(Image& picture, const BoneSlot& slot) const;

    Ref<SkeletonData> data_, built_;
    std::vector<Ref<Entity>> bones_, slots_;
    std::map<std::string, std::shared_ptr<BoundClip>> clips_;
    std::shared_ptr<BoundClip> bound_;
    std::string playing_;
    bool loop_ = false, isNew_ = true;
    double part_ = 0;
    std::uint32_t changes_ = 0;
    std::vector<Next> queue_;
};

}  // namespace engine
