-- When the other departments of the trial hospital first and last worked
CREATE TABLE Life (
    FirstRun datetime NOT NULL,
    LastRun datetime NOT NULL
);
