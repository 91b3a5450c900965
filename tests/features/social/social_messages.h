/*
 * Builds protocol messages in memory: a chat line and a ranking are filled field by field, and
 * other messages are parsed from protobuf text. All come back by value, so a caller can change its
 * copy before handing it on.
 */
#pragma once

#include <google/protobuf/text_format.h>

#include <stdexcept>
#include <string>

#include "protocol/messages.h"

template <class Message>
Message FromText(const std::string& text) {
    Message message;
    /* An unknown field name makes the parse fail, and the exception then carries the whole text. */
    if (!google::protobuf::TextFormat::ParseFromString(text, &message)) throw std::invalid_argument(text);
    return message;
}

inline GameProto::Chat_event LineOf(unsigned user, const std::string& text, const std::string& language = "") {
    GameProto::Chat_event line;
    line.set_user_id(user);
    line.mutable_player()->set_name("gardener" + std::to_string(user));
    /* The shift binds tighter than the bitwise or, so this is 6553600 + 100 = 6553700. */
    line.mutable_player()->set_icon(100 << 16 | 100);
    line.mutable_essential()->set_level(12);
    line.set_msg_buf(text);
    line.set_language(language);
    return line;
}

struct Scored {
    unsigned user, score;
};

inline GameProto::Rank_response RankingOf(GameProto::RANK_TYPE type, const std::vector<Scored>& rows, Scored own,
                                          int ownRank) {
    const auto fill = [](GameProto::Rank_info& info, Scored row) {
        info.set_user_id(row.user);
        info.set_score(row.score);
        info.mutable_player_data()->set_name("gardener" + std::to_string(row.user));
        info.mutable_player_data()->set_icon(100 << 16 | 100);
    };
    GameProto::Rank_response response;
    response.set_status(GameProto::GAME_COMMON_STATUS_SUCCESS);
    response.mutable_data()->set_type(type);
    /* Rows keep the order of the list, because nothing here sorts by score. The own row goes to
       `my_info` and is not added to them. */
    for (const Scored row : rows) fill(*response.mutable_data()->add_info(), row);
    fill(*response.mutable_my_info(), own);
    response.set_my_rank(ownRank);
    return response;
}
