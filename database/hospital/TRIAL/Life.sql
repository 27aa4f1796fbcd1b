-- When the other departments of the trial hospital last worked
CREATE TABLE Life (
    LastRun datetime NOT NULL
);
