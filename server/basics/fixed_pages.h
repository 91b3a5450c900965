#pragma once

/// The questions and answers of the help window.
inline constexpr const char* kHelpInfo = R"json({"data": [
{"title": "怎样合成？", "content": "把三个相同的物品拖到一起，它们就会变成一个更好的。\n一次合成五个，可以得到两个。",
 "title_en": "How do I merge?",
 "content_en": "Drag three of a kind together, and they become a better one.\nMerge five at once to get two."},
{"title": "精灵为什么睡着了？", "content": "精灵干完活会累。让它在小屋里休息一会儿，它就会回来。",
 "title_en": "Why is my spirit asleep?", "content_en": "Work tires spirits out. After a rest at home, they come back."},
{"title": "进度会丢失吗？", "content": "每一步都会保存。断线时的操作会在重新连接后补发。",
 "title_en": "Is my garden saved?",
 "content_en": "Every step is saved. What you do while the connection is lost is sent when it is back."},
{"title": "星星有什么用？", "content": "完成花园和关卡里的任务可以得到星星。星星越多，商店里的新商品就越多。",
 "title_en": "What are stars for?",
 "content_en": "Tasks in your garden and in chapters give stars, and stars bring new items to the shop."},
{"title": "灵力是什么？", "content": "所有精灵的灵力加在一起，就是你的总灵力。总灵力够了，点一下云里的牌子，就能打开新的土地。",
 "title_en": "What is spirit power?",
 "content_en": "It is the power of all your spirits together. With enough of it, the signs in the clouds open new land."},
{"title": "关卡的宝箱怎么打开？", "content": "宝箱要一个接一个地打开：点一下开始计时，时间到了就能领取。也可以用钻石马上打开。",
 "title_en": "How do chapter chests open?",
 "content_en": "One after another: tap one to start its clock, and take what it holds when the time is up. Diamonds open it at once."}
]})json";

/// The rules by which the client recognises adverts in the chat.
inline constexpr const char* kAdvertRules = R"json({"similarityThreshold": 0.8,
"singleRule": [
  {"matchPinYin": true, "useRegex": false, "wordList": ["daichong", "maizuanshi"]},
  {"matchPinYin": false, "useRegex": true, "wordList": ["https?://", "www\\."]}],
"combineRule": [{"minMatchCount": 2, "rules": [
  {"matchPinYin": false, "useRegex": false, "wordList": ["低价", "cheap"]},
  {"matchPinYin": false, "useRegex": true, "wordList": ["\\d{6,}"]}]}]})json";
