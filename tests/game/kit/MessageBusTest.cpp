#include "game/kit/bus/MessageBus.h"

#include "../TestRun.h"

using namespace game;

namespace {

constexpr auto kType = MessageBusType::LoadToGameplay;

struct MessageBusTest : TestRun {
    struct Listener {
        std::string* heard;
        char name;
        std::function<void()> then = [] {};
        void On(const Message& message) {
            *heard += name + message.data.Or<std::string>("");
            then();
        }
        MessageBus::Handler Handler() { return {this, &Listener::On}; }
    };
    std::string heard;
    Listener a{&heard, 'A'}, b{&heard, 'B'}, c{&heard, 'C'};
    MessageBus& bus = MessageBus::Instance();
};

}  // namespace

TEST_F(MessageBusTest, NewestHandlerFirst) {
    for (Listener* one : {&a, &b, &c, &a}) bus.Subscribe(kType, one->Handler());  // a moves to the end
    a.then = [&] {
        bus.Unsubscribe(kType, a.Handler());
        bus.Unsubscribe(kType, b.Handler());  // still hears this one
    };
    MessageBus::AnnouceHighPriorityMessage({kType, "1 "});
    MessageBus::AnnouceHighPriorityMessage({kType, "2 "});
    EXPECT_EQ(heard, "A1 C1 B1 C2 ");
}

TEST_F(MessageBusTest, QueuedMessagesShareTheFrame) {
    bus.Subscribe(kType, a.Handler());
    MessageBus::Announce({kType, "lost "});
    Frames();
    bus.Initialize();
    a.then = [&] { seconds += 0.01; };
    for (const char* text : {"1 ", "2 ", "3 "}) MessageBus::Announce({kType, text});
    Frames();
    EXPECT_EQ(heard, "A1 A2 ");
    a.then = [&] {
        a.then = [] {};
        MessageBus::AnnouceHighPriorityMessage({kType, "now "});
        MessageBus::Announce({kType, "later "});
    };
    Frames();
    EXPECT_EQ(heard, "A1 A2 A3 Anow Alater ");
}
