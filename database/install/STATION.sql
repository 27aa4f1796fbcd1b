-- What the installation does in this database once the components are there. Every step can be run again.

-- The administration lock has one row, and stays shut until that has a code
IF NOT EXISTS (SELECT 1 FROM dbo.tbQuorvinAdministration)
    INSERT INTO dbo.tbQuorvinAdministration (AccessCode) VALUES (NULL);

-- The switch that keeps the stations out during maintenance, and what they are told
IF COL_LENGTH('dbo.tbNursing_Settings', 'IsUnderMaintenance') IS NULL
    ALTER TABLE dbo.tbNursing_Settings ADD IsUnderMaintenance bit NULL;
IF COL_LENGTH('dbo.tbNursing_Settings', 'MaintenanceText') IS NULL
    ALTER TABLE dbo.tbNursing_Settings ADD MaintenanceText varchar(120) NULL;
