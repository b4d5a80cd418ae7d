#pragma once

// What the letters in the fields of the records mean.

enum class LineProduct : char {  // _ESUserInfo::phoneType, and wherever the server tells of a line
    None = '0',
    Centrex = '1',
    ImsCentrex = '2',
    Dcs = '3',
    Ucc = '5',
    Ucd = '6',
    SkBroadband = '7',
    SamsungWyz = '8',
    Kt = '9',
    Ended = 'X'
};

enum class RecordingKind : char {  // how a line's calls are recorded
    None = '0',
    Centrex = '1',
    Server = '2',   // the company's own
    RestApi = '3',  // as Centrex, for the customers of a dealer, who gets the recordings
    DeskPhone = '4',
    UccTimer = '5'
};
enum class RecordingPlace : char { Folder = '0', Server = '1' };  // where a user's recordings are heard from
enum class RecordingLink : char { Recordings = '0', Calls = '1', CallsAndRecordings = '2', None = 'X' };  // what the server reports

enum class Usage : char { InUse = '0', Off = '1' };
enum class ChosenCalls : char { Outgoing = '0', Incoming = '1', All = '2' };
enum class CallMoment : char { Rings = '0', Answered = '1', Over = '2' };

enum class AlertedCalls : char { Own = '0', All = '1', OfChosenLines = '2' };  // whose calls pop up

// What is sent by itself on calls. The state of messages is told by other letters than that of the web page and the web link.
enum class AutoMessages : char { NeverSet = ' ', Off = '0', InUse = '1' };
enum class Confirmation : char { NotNeeded = '0', Needed = '1' };
enum class Unconfirmed : char { Sent = '0', Skipped = '1' };
enum class MissedCalls : char { Told = '0', Skipped = '1' };

enum class LinkMethod : char { Get = '1', Post = '2' };
enum class LinkPlatform : char { Browser = '1', NewWindow = '2', KeptWindow = '3', DataOnly = '4' };
enum class LinkPosition : char { Own = '0', TopLeft = '1', TopRight = '2', Centre = '3', BottomLeft = '4', BottomRight = '5' };
