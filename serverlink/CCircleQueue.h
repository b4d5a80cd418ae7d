#pragma once

#include <string>
#include <vector>

// Received bytes on their way to becoming records.
class CCircleQueue {
public:
    CCircleQueue(int capacity, int longestRecord);

    int Room() const;                             // equal positions mean empty, so one byte always stays free
    bool PutData(const char* bytes, int length);  // false, and nothing is taken, when there is no room
    // The next whole record. A length that can't be true has lost the frame: what is buffered is dropped.
    bool GetPacket(std::string& record);

private:
    int Buffered() const;
    int ReadLength() const;
    void Resynchronise();
    void Advance(int length);

    std::vector<char> m_data;
    int m_longestRecord;
    int m_read = 0;
    int m_write = 0;
};
