#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "server/frame/feature_saves.h"

namespace ServerSave {
class Player;
}

namespace GameProto {
class Anniversary_data;
class Camp_data;
class Essential_data;
class Extend_data;
class Game_data;
class Login_data;
class Mail_cache;
class Monster_skin_data;
class Player_data;
class Plunder_army_data;
class Skin_piece_data;
}  // namespace GameProto

namespace Server {

/// Everything that is saved about a player or a bot. Changes are written to disk at the end of the current command.
class Player {
public:
    Player();
    ~Player();

    unsigned Id() const;
    bool IsBot() const;
    unsigned Level() const;

    // --- data that the client loads at the login
    GameProto::Login_data& Home();
    GameProto::Game_data& Game();
    GameProto::Camp_data& Camp();
    GameProto::Essential_data& Essential();
    GameProto::Player_data& Profile();
    GameProto::Plunder_army_data& Army();
    GameProto::Monster_skin_data& Skins();

    /// Like `Home`, but read-only: does not mark the player as changed.
    const GameProto::Login_data& View() const;

    // --- data that the client loads later
    GameProto::Extend_data& Bag();
    GameProto::Skin_piece_data& Pieces();
    GameProto::Anniversary_data& Anniversary();
    GameProto::Mail_cache& Mail();

    /// Returns the message in which a feature saves its data about this player. It is empty at first.
    template <class Message>
    Message& Saved() {
        isTouched = true;
        return static_cast<Message&>(features.Open(Message::default_instance()));
    }

    /// The whole save, as declared in "server/frame/save.pb.h".
    ServerSave::Player& Record();
    const ServerSave::Player& Record() const { return *record; }

private:
    friend class World;

    std::unique_ptr<ServerSave::Player> record;
    FeatureSaves features;
    bool isTouched = false;
    std::string lastWritten;
};

}  // namespace Server
